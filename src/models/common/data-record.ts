/**
 * What the app knows of one thing, with the rules for it. Records are made by name: `Umbrella.of({ colour: 'red' })`. A
 * field that is not named, or undefined, keeps its default.
 */
export abstract class DataRecord {
  static of<Kind extends DataRecord>(this: new () => Kind, fields: Partial<NoInfer<Kind>>): Kind {
    const named = Object.entries(fields).filter(([, value]) => value !== undefined);
    return Object.assign(new this(), Object.fromEntries(named));
  }
}

/** A record that changes while a page shows it: the page notices a new record, not a changed one. */
export abstract class ChangingRecord extends DataRecord {
  copy(changes: Partial<this> = {}): this {
    return Object.assign(Object.create(Object.getPrototypeOf(this)), this, changes);
  }
}
