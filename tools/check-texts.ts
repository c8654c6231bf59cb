// Finds missing texts and icons: node tools/check-texts.ts
// Every value that reaches the translation is followed back to the places where it is written down.
import { globSync, readFileSync } from 'node:fs';
import { dirname, relative, resolve } from 'node:path';
import * as ng from '@angular/compiler';
import ts from 'typescript';
import { FIRST_TEXTS } from '../src/core/language/first-texts.ts';

const root = resolve(import.meta.dirname, '..');
const languages = ['es', 'en'] as const;
const texts = languages.map(
  (language) => JSON.parse(readFileSync(`${root}/back-office/texts/${language}.json`, 'utf8')) as Record<string, string>,
);
const findings: string[] = [];

const config = ts.getParsedCommandLineOfConfigFile(
  `${root}/tsconfig.app.json`,
  {},
  { ...ts.sys, onUnRecoverableConfigFileDiagnostic: (problem) => console.error(problem.messageText) },
);
if (!config) process.exit(1);
const program = ts.createProgram(config.fileNames, config.options);
const checker = program.getTypeChecker();
const isOurs = (node: ts.Node): boolean => node.getSourceFile().fileName.startsWith(`${root}/src/`);

interface Component {
  declaration: ts.ClassDeclaration;
  selector: string;
  file: string;
  firstLine: number;
  /** What the template names itself: `@for (item of list)` and `@let name = value`. */
  names: Map<string, { value: ng.AST; isItem: boolean }>;
}

interface TemplateValue {
  component: Component;
  place: string;
  value: string | ng.AST;
}

/** What is looked for: the value itself or what the list or record holds; a whole key or its start, before a code. */
interface Aim {
  items: boolean;
  start: boolean;
  /** What a toast shows. */
  toast?: boolean;
  /** The names of the values that stand behind the key. */
  values?: string[];
}

const wholeKey: Aim = { items: false, start: false };
/** A toast stays for two seconds. */
const LONGEST_TOAST = 40;
const components: Component[] = [];
const calls = new Map<string, (ts.CallExpression | ts.NewExpression)[]>();
const writes = new Map<string, { name: ts.Node; value: ts.Expression }[]>();
/** By "element input", "|pipe position" and "method() position". */
const templateValues = new Map<string, TemplateValue[]>();
const usedKeys = new Map<string, string>();
const usedStarts = new Map<string, string>();
const toastKeys = new Map<string, string>();
/** `instant('key', { name: value })` and `'key' | translate: { name: value }`. */
const filledInCode: { key: ts.Expression; values: string[] }[] = [];
const filledInTemplates: { key: TemplateValue; values: string[] }[] = [];
const followed = new Map<string, Set<ts.Node>>();

function remember<T>(map: Map<string, T[]>, name: string, value: T): void {
  const list = map.get(name);
  if (list) list.push(value);
  else map.set(name, [value]);
}

function use(text: string, place: string, aim: Aim): void {
  if (aim.values) return checkValues(text, place, aim);
  const used = aim.start ? usedStarts : aim.toast ? toastKeys : usedKeys;
  // Names that come from the server pass through the translation too; a key has no blanks and starts in lower case.
  if (/^[a-z][\w.&-]*$/.test(text) && !used.has(text)) used.set(text, place);
}

function checkValues(key: string, place: string, { start, values }: Aim): void {
  const missing = start ? [] : (texts[0][key]?.match(/%\w+%/g) ?? []).filter((name) => !values?.includes(name.slice(1, -1)));
  if (missing.length) findings.push(`${place} gives "${key}" no value for ${missing.join(' and ')}`);
}

function placeOf(node: ts.Node): string {
  const source = node.getSourceFile();
  return `${relative(root, source.fileName)}:${source.getLineAndCharacterOfPosition(node.getStart()).line + 1}`;
}

function readCode(node: ts.Node): void {
  if (ts.isCallExpression(node) || ts.isNewExpression(node)) {
    const callee = node.expression;
    node.arguments?.forEach((values, position, all) => {
      if (!position || !ts.isObjectLiteralExpression(values)) return;
      filledInCode.push({ key: all[position - 1], values: values.properties.map(({ name }) => name?.getText() ?? '') });
    });
    if (ts.isIdentifier(callee)) remember(calls, callee.text, node);
    if (ts.isPropertyAccessExpression(callee)) {
      remember(calls, callee.name.text, node);
      const written = callee.expression;
      if (callee.name.text === 'set' && node.arguments?.length === 1 && ts.isPropertyAccessExpression(written)) {
        remember(writes, written.name.text, { name: written.name, value: node.arguments[0] });
      }
    }
  } else if (ts.isPropertyAssignment(node)) {
    remember(writes, node.name.getText(), { name: node.name, value: node.initializer });
  } else if (ts.isShorthandPropertyAssignment(node)) {
    remember(writes, node.name.text, { name: node.name, value: node.name });
  } else if (ts.isBinaryExpression(node) && node.operatorToken.kind === ts.SyntaxKind.EqualsToken) {
    if (ts.isPropertyAccessExpression(node.left)) {
      remember(writes, node.left.name.text, { name: node.left.name, value: node.right });
    }
  } else if (ts.isClassDeclaration(node)) {
    readComponent(node);
  }
  ts.forEachChild(node, readCode);
}

function decoratorOption(declaration: ts.ClassDeclaration, decorator: string, name: string): string {
  for (const { expression } of ts.getDecorators(declaration) ?? []) {
    if (!ts.isCallExpression(expression) || expression.expression.getText() !== decorator) continue;
    const options = expression.arguments[0];
    for (const option of options && ts.isObjectLiteralExpression(options) ? options.properties : []) {
      if (option.name?.getText() === name && ts.isPropertyAssignment(option) && ts.isStringLiteralLike(option.initializer)) {
        return option.initializer.text;
      }
    }
  }
  return '';
}

function readComponent(declaration: ts.ClassDeclaration): void {
  const source = declaration.getSourceFile().fileName;
  const url = decoratorOption(declaration, 'Component', 'templateUrl');
  const file = url ? resolve(dirname(source), url) : source;
  const html = url ? readFileSync(file, 'utf8') : decoratorOption(declaration, 'Component', 'template');
  if (!html) return;
  const selector = decoratorOption(declaration, 'Component', 'selector');
  const firstLine = readFileSync(file, 'utf8').split(html)[0].split('\n').length;
  const component: Component = { declaration, selector, file: relative(root, file), firstLine, names: new Map() };
  components.push(component);
  const reader = new TemplateReader(component);
  ng.parseTemplate(html, file).nodes.forEach((node) => reader.visit(node));
}

class TemplateReader extends ng.CombinedRecursiveAstVisitor {
  private readonly component: Component;
  private place = '';

  constructor(component: Component) {
    super();
    this.component = component;
  }

  override visit(node: ng.AST | ng.TmplAstNode): void {
    if ('sourceSpan' in node && 'start' in node.sourceSpan && typeof node.sourceSpan.start === 'object') {
      this.place = `${this.component.file}:${this.component.firstLine + node.sourceSpan.start.line}`;
    }
    super.visit(node);
  }

  override visitElement(element: ng.TmplAstElement): void {
    for (const { name, value } of [...element.attributes, ...element.inputs]) this.remember(`${element.name} ${name}`, value);
    super.visitElement(element);
  }

  override visitForLoopBlock(block: ng.TmplAstForLoopBlock): void {
    this.component.names.set(block.item.name, { value: block.expression, isItem: true });
    super.visitForLoopBlock(block);
  }

  override visitLetDeclaration(declaration: ng.TmplAstLetDeclaration): void {
    this.component.names.set(declaration.name, { value: declaration.value, isItem: false });
    super.visitLetDeclaration(declaration);
  }

  override visitPipe(pipe: ng.BindingPipe): void {
    [pipe.exp, ...pipe.args].forEach((value, position) => this.remember(`|${pipe.name} ${position}`, value));
    const [values] = pipe.args;
    if (pipe.name === 'translate' && values instanceof ng.LiteralMap) {
      const names = values.keys.map((key) => ('key' in key ? key.key : ''));
      filledInTemplates.push({ key: { component: this.component, place: this.place, value: pipe.exp }, values: names });
    }
    super.visitPipe(pipe, null);
  }

  override visitCall(call: ng.Call): void {
    const callee = call.receiver;
    if (callee instanceof ng.PropertyRead) {
      call.args.forEach((value, position) => this.remember(`${callee.name}() ${position}`, value));
    }
    super.visitCall(call, null);
  }

  private remember(name: string, value: string | ng.AST): void {
    remember(templateValues, name, { component: this.component, place: this.place, value });
  }
}

function followTemplateValue({ component, place, value }: TemplateValue, aim: Aim): void {
  const next = (part: ng.AST, partAim = aim): void => followTemplateValue({ component, place, value: part }, partAim);
  if (typeof value === 'string') use(value, place, aim);
  else if (value instanceof ng.LiteralPrimitive && typeof value.value === 'string') use(value.value, place, aim);
  else if (value instanceof ng.ASTWithSource) next(value.ast);
  else if (value instanceof ng.ParenthesizedExpression || value instanceof ng.NonNullAssert) next(value.expression);
  else if (value instanceof ng.Conditional) [value.trueExp, value.falseExp].forEach((part) => next(part));
  else if (value instanceof ng.Binary) {
    if (['||', '??'].includes(value.operation)) next(value.left);
    if (['||', '??', '&&'].includes(value.operation)) next(value.right);
    if (value.operation === '+') next(value.left, { ...aim, start: true });
  } else if (value instanceof ng.TemplateLiteral) use(value.elements[0].text, place, { ...aim, start: true });
  else if (value instanceof ng.LiteralArray && aim.items) {
    value.expressions.forEach((part) => next(part, { ...aim, items: false }));
  } else if (value instanceof ng.KeyedRead) next(value.receiver, { ...aim, items: true });
  else if (value instanceof ng.Call) next(value.receiver);
  else if (value instanceof ng.PropertyRead || value instanceof ng.SafePropertyRead) {
    const named = component.names.get(value.name);
    if (!(value.receiver instanceof ng.ImplicitReceiver) && !(value.receiver instanceof ng.ThisReceiver)) {
      // Which record this is can't be told here: take what the component's own file writes under that name.
      const source = component.declaration.getSourceFile();
      for (const write of writes.get(value.name) ?? []) if (write.value.getSourceFile() === source) follow(write.value, aim);
    } else if (named) next(named.value, named.isItem ? { ...aim, items: true } : aim);
    else followSymbol(checker.getTypeAtLocation(component.declaration).getProperty(value.name), aim);
  }
}

function follow(node: ts.Node | undefined, aim: Aim): void {
  if (!node) return;
  if (ts.isStringLiteralLike(node)) use(node.text, placeOf(node), aim);
  else if (ts.isTemplateExpression(node)) {
    if (node.head.text) use(node.head.text, placeOf(node), { ...aim, start: true });
    else follow(node.templateSpans[0].expression, { ...aim, start: true });
  } else if (ts.isConditionalExpression(node)) [node.whenTrue, node.whenFalse].forEach((part) => follow(part, aim));
  else if (ts.isBinaryExpression(node)) {
    const operator = node.operatorToken.getText();
    if (['||', '??'].includes(operator)) follow(node.left, aim);
    if (['||', '??', '&&'].includes(operator)) follow(node.right, aim);
    if (operator === '+') follow(node.left, { ...aim, start: true });
  } else if (ts.isElementAccessExpression(node)) follow(node.expression, { ...aim, items: true });
  else if (ts.isObjectLiteralExpression(node) && aim.items) {
    for (const property of node.properties) {
      if (ts.isPropertyAssignment(property)) follow(property.initializer, { ...aim, items: false });
    }
  } else if (ts.isArrayLiteralExpression(node) && aim.items) {
    node.elements.forEach((element) => follow(element, { ...aim, items: false }));
  } else if (ts.isIdentifier(node)) followSymbol(checker.getSymbolAtLocation(node), aim);
  else if (ts.isPropertyAccessExpression(node)) followSymbol(checker.getSymbolAtLocation(node.name), aim);
  else if (ts.isArrowFunction(node) || ts.isFunctionExpression(node)) followReturns(node.body, aim);
  else if (
    ts.isCallExpression(node) ||
    ts.isParenthesizedExpression(node) ||
    ts.isAsExpression(node) ||
    ts.isSatisfiesExpression(node) ||
    ts.isNonNullExpression(node) ||
    ts.isAwaitExpression(node)
  ) {
    follow(node.expression, aim);
  }
}

function followReturns(body: ts.Node | undefined, aim: Aim): void {
  if (!body || !ts.isBlock(body)) return follow(body, aim);
  const visit = (node: ts.Node): void => {
    if (ts.isReturnStatement(node)) follow(node.expression, aim);
    else if (!ts.isFunctionLike(node)) ts.forEachChild(node, visit);
  };
  visit(body);
}

function declarationsOf(symbol: ts.Symbol | undefined): ts.Declaration[] {
  const target = symbol && symbol.flags & ts.SymbolFlags.Alias ? checker.getAliasedSymbol(symbol) : symbol;
  return target?.declarations?.filter(isOurs) ?? [];
}

function followSymbol(symbol: ts.Symbol | undefined, aim: Aim): void {
  const kind = JSON.stringify(aim);
  const done = followed.get(kind) ?? new Set<ts.Node>();
  followed.set(kind, done);
  for (const declaration of declarationsOf(symbol)) {
    if (done.has(declaration)) continue;
    done.add(declaration);
    followDeclaration(declaration, aim);
  }
}

function followDeclaration(declaration: ts.Declaration, aim: Aim): void {
  if (ts.isVariableDeclaration(declaration)) {
    const statement = declaration.parent.parent;
    if (ts.isForOfStatement(statement)) follow(statement.expression, { ...aim, items: true });
    else follow(declaration.initializer, aim);
  } else if (ts.isParameter(declaration)) followParameter(declaration, aim);
  else if (ts.isBindingElement(declaration)) {
    const name = (declaration.propertyName ?? declaration.name).getText();
    followSymbol(checker.getTypeAtLocation(declaration.parent).getProperty(name), aim);
  } else if (ts.isEnumMember(declaration) || ts.isPropertyAssignment(declaration)) follow(declaration.initializer, aim);
  else if (ts.isPropertyDeclaration(declaration) || ts.isPropertySignature(declaration)) followProperty(declaration, aim);
  else if (ts.isFunctionLike(declaration) && 'body' in declaration) followReturns(declaration.body as ts.Node, aim);
}

function followParameter(parameter: ts.ParameterDeclaration, aim: Aim): void {
  follow(parameter.initializer, aim);
  const owner = parameter.parent;
  const position = owner.parameters.indexOf(parameter);
  if (ts.isCallExpression(owner.parent)) {
    // list.map((key) => ...)
    const callee = owner.parent.expression;
    if (ts.isPropertyAccessExpression(callee)) follow(callee.expression, { ...aim, items: true });
    return;
  }
  const named = ts.isConstructorDeclaration(owner) || ts.isVariableDeclaration(owner.parent) ? owner.parent : owner;
  const name = (named as ts.NamedDeclaration).name?.getText() ?? '';
  for (const call of calls.get(name) ?? []) {
    const callee = ts.isPropertyAccessExpression(call.expression) ? call.expression.name : call.expression;
    if (declarationsOf(checker.getSymbolAtLocation(callee)).some((declaration) => declaration === named)) {
      follow(call.arguments?.[position], aim);
    }
  }
  if (!ts.isMethodDeclaration(owner) || !ts.isClassDeclaration(owner.parent)) return;
  const pipe = name === 'transform' ? decoratorOption(owner.parent, 'Pipe', 'name') : '';
  for (const value of templateValues.get(`|${pipe} ${position}`) ?? []) followTemplateValue(value, aim);
  for (const value of templateValues.get(`${name}() ${position}`) ?? []) {
    if (value.component.declaration === owner.parent) followTemplateValue(value, aim);
  }
}

function followProperty(property: ts.PropertyDeclaration | ts.PropertySignature, aim: Aim): void {
  const name = property.name.getText();
  const initializer = ts.isPropertyDeclaration(property) ? property.initializer : undefined;
  // signal('key'), computed(() => 'key'), input('key')
  follow(initializer && ts.isCallExpression(initializer) ? initializer.arguments[0] : initializer, aim);
  const component = components.find(({ declaration }) => declaration === property.parent);
  for (const write of writes.get(name) ?? []) {
    const isWritten = declarationsOf(writtenSymbol(write.name)).some((declaration) => declaration === property);
    if (isWritten || (component && isGivenToModal(write.name, component))) follow(write.value, aim);
  }
  for (const selector of component?.selector.split(',') ?? []) {
    for (const value of templateValues.get(`${selector.trim()} ${name}`) ?? []) followTemplateValue(value, aim);
  }
}

function writtenSymbol(name: ts.Node): ts.Symbol | undefined {
  const literal = name.parent.parent;
  if (!ts.isObjectLiteralExpression(literal)) return checker.getSymbolAtLocation(name);
  const type = checker.getContextualType(literal);
  return type && checker.getNonNullableType(type).getProperty(name.getText());
}

/** modalController.create({ component: SomeModal, componentProps: { title: 'key' } }) */
function isGivenToModal(name: ts.Node, component: Component): boolean {
  const props = name.parent.parent.parent;
  if (!ts.isPropertyAssignment(props) || props.name.getText() !== 'componentProps') return false;
  const modal = component.declaration.name?.text;
  return props.parent.properties.some((option) => ts.isPropertyAssignment(option) && option.initializer.getText() === modal);
}

program.getSourceFiles().filter(isOurs).forEach(readCode);
for (const value of templateValues.get('|translate 0') ?? []) followTemplateValue(value, wholeKey);
for (const call of ['instant', 'get', 'stream'].flatMap((name) => calls.get(name) ?? [])) {
  if (isCallOf('TranslateService', call)) follow(call.arguments?.[0], wholeKey);
}
for (const { value } of writes.get('title') ?? []) {
  if (value.getSourceFile().fileName.endsWith('.routes.ts')) follow(value, wholeKey);
}
for (const { key, values } of filledInCode) follow(key, { ...wholeKey, values });
for (const { key, values } of filledInTemplates) followTemplateValue(key, { ...wholeKey, values });
for (const call of [...calls.values()].flat()) {
  if (isCallOf('ToasterService', call)) follow(call.arguments?.[0], { ...wholeKey, toast: true });
}

function isCallOf(service: string, { expression }: ts.CallExpression | ts.NewExpression): boolean {
  return ts.isPropertyAccessExpression(expression) && checker.getTypeAtLocation(expression.expression).symbol?.name === service;
}

const placeholders = (text: string): string => [...new Set(text.match(/%\w+%/g))].sort().join(' ');
languages.forEach((language, position) => {
  const keys = Object.keys(texts[position]);
  for (const [key, place] of usedKeys) {
    if (!keys.includes(key)) findings.push(`${place} uses "${key}", which has no text in "${language}"`);
  }
  for (const [key, text] of Object.entries(FIRST_TEXTS[language])) {
    if (texts[position][key] !== text) findings.push(`first-texts.ts has another text than "${language}" for "${key}"`);
  }
  for (const [start, place] of usedStarts) {
    if (!keys.some((key) => key.startsWith(start))) {
      findings.push(`${place} uses texts that start with "${start}", and "${language}" has none`);
    }
  }
});
for (const [key, place] of toastKeys) {
  if (texts.some((own) => (own[key]?.length ?? 0) > LONGEST_TOAST)) {
    findings.push(`${place} shows "${key}" in a toast, which takes ${LONGEST_TOAST} characters`);
  }
}
for (const key of new Set(texts.flatMap((own) => Object.keys(own)))) {
  const [first, second] = texts.map((own) => own[key]);
  if (!first || !second) findings.push(`"${key}" has a text in one language only`);
  else if (placeholders(first) !== placeholders(second)) findings.push(`"${key}" has different placeholders in its two texts`);
}

const glyphs = readFileSync(`${root}/src/shared/theme/icons.css`, 'utf8');
for (const file of globSync('src/**/*.{ts,html}', { cwd: root, exclude: ['**/*.spec.ts'] })) {
  const lines = readFileSync(`${root}/${file}`, 'utf8').split('\n');
  lines.forEach((line, position) => {
    // A name alone ('fa-route') is drawn solid.
    for (const [, weight = 's', name] of line.matchAll(/(?:\bfa([lrs]) |\bfa-solid |['"])(fa-(?!solid)[a-z0-9-]+)/g)) {
      if (!new RegExp(`\\.${name} \\{[^}]*--${weight}:`).test(glyphs)) {
        findings.push(`${file}:${position + 1} uses the icon "fa${weight} ${name}", which has no glyph`);
      }
    }
  });
}

console.log(findings.join('\n') || `${usedKeys.size} texts in use, none missing`);
process.exitCode = findings.length ? 1 : 0;
