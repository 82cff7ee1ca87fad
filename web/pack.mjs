// Lays out build-web/page, which any web server can serve: the pages, start.js, and files/, where everything is named
// after its content. engine/storage/web/packed_files.js reads the list and the start pack.
import crypto from 'node:crypto';
import fs from 'node:fs';
import zlib from 'node:zlib';
import {promisify} from 'node:util';
import {notices} from './notices.mjs';

const Page = 'build-web/page/', Files = Page + 'files/';
const Shipped = /\.(json|txt|tsv|csv|png|jpg|ogg|mp3|wav|ttf|otf|pm)$/, ForDesktop = /^(Tools|Gallery|Scenes\/Gallery)/;
const Text = /\.(json|txt|tsv|csv)$/;

const used = new Set(), compressing = [];

function write(path, bytes) {
    fs.writeFileSync(path + '.new', bytes);
    fs.renameSync(path + '.new', path);
}

function store(bytes, {ending = '', isCompressed = false} = {}) {
    const name = crypto.createHash('sha256').update(bytes).digest('hex').slice(0, 12) + ending;
    const forms = {'': async () => bytes};
    if (isCompressed) {
        const params = {[zlib.constants.BROTLI_PARAM_QUALITY]: 9, [zlib.constants.BROTLI_PARAM_LGWIN]: 24};
        forms['.gz'] = () => promisify(zlib.gzip)(bytes);
        forms['.br'] = () => promisify(zlib.brotliCompress)(bytes, {params});
    }
    for (const [form, make] of Object.entries(forms)) {
        if (!used.has(name + form) && !fs.existsSync(Files + name + form))
            compressing.push(make().then(made => write(Files + name + form, made)));
        used.add(name + form);
    }
    return name;
}

function namesBelow(folder) {
    return fs.readdirSync('assets/' + folder, {withFileTypes: true})
        .flatMap(entry => entry.isDirectory() ? namesBelow(`${folder}${entry.name}/`) : folder + entry.name);
}

/// The folder of the game, activity or template that a file belongs to.
const areaOf = name => name.match(/^((Games|Activities|Prefabs\/Templates)\/[^/]+)\//)?.[1];

/// Books and assessments show any template among their pages, so the templates' objects are there from the start.
function isInStartPack(name) {
    if (areaOf(name))
        return name.startsWith('Prefabs/') && name.endsWith('.json');
    return Text.test(name) || /^(fonts|pictures\/icons)\//.test(name);
}

function packAssets() {
    const list = [], pack = [];
    for (const name of namesBelow('').filter(name => Shipped.test(name) && !ForDesktop.test(name)).sort()) {
        const bytes = fs.readFileSync('assets/' + name);
        if (isInStartPack(name))
            pack.push(bytes);
        const hash = isInStartPack(name) ? '' : store(bytes, {isCompressed: Text.test(name) && bytes.length > 2000});
        list.push([name, bytes.length, hash, areaOf(name) ?? '']);
    }
    return {list: Buffer.from(JSON.stringify(list)), pack: Buffer.concat(pack)};
}

fs.mkdirSync(Files, {recursive: true});
const {list, pack} = packAssets(), program = fs.readFileSync('build-web/app.wasm');
const made = {
    program: store(program, {ending: '.wasm', isCompressed: true}),
    script: store(fs.readFileSync('build-web/app.js'), {ending: '.js', isCompressed: true}),
    list: store(list, {isCompressed: true}),
    pack: store(pack, {isCompressed: true}),
    owl: store(fs.readFileSync('assets/pictures/owl.png')),
    bytes: program.length + list.length + pack.length,
};
await Promise.all(compressing);

for (const name of fs.readdirSync('web/page'))
    write(Page + name, fs.readFileSync('web/page/' + name, 'utf8').replace(/Made = {.*}/, `Made = ${JSON.stringify(made)}`));
write(Page + 'notices.html', notices());
for (const name of fs.readdirSync(Files))
    if (!used.has(name))
        fs.rmSync(Files + name);
