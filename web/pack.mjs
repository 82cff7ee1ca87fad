// Lays out build-web/page, which any web server can serve: the pages, start.js, and files/, where the name of each file
// is made from its content. engine/storage/web/packed_files.js reads the list of files and the start pack (the files
// that are there from the start).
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

/// Stores a file under a name made from its content, and returns this name. `quality` is Brotli's; 0 leaves the file
/// uncompressed.
function store(bytes, {ending = '', quality = 0} = {}) {
    const name = crypto.createHash('sha256').update(bytes).digest('hex').slice(0, 12) + ending;
    const forms = {'': async () => bytes};
    if (quality) {
        const params = {[zlib.constants.BROTLI_PARAM_QUALITY]: quality, [zlib.constants.BROTLI_PARAM_LGWIN]: 24};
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

/// Each request costs time, so the page fetches the folder of a game or activity as two parcels: one with all texts,
/// one with all other files. Kits have no parcels: many games share them, and none needs a whole kit.
function packAssets() {
    const files = [], pack = [], parcels = new Map();
    for (const name of namesBelow('').filter(name => Shipped.test(name) && !ForDesktop.test(name)).sort()) {
        const bytes = fs.readFileSync('assets/' + name), area = areaOf(name) ?? '', isText = Text.test(name);
        if (isInStartPack(name)) {
            pack.push(bytes);
            files.push([name, bytes.length, '', area]);
            continue;
        }
        const row = [name, bytes.length, store(bytes, {quality: isText && bytes.length > 2000 ? 9 : 0}), area];
        files.push(row);
        if (!area || area.endsWith('/Kit'))
            continue;
        const parcel = `${area} ${isText}`;
        parcels.set(parcel, [...parcels.get(parcel) ?? [], bytes]);
        row.push([...parcels.keys()].indexOf(parcel));
    }
    const hashes = Array.from(parcels, ([name, parts]) => store(Buffer.concat(parts), {quality: name.endsWith('true') ? 9 : 0}));
    return {list: Buffer.from(JSON.stringify({files, parcels: hashes})), pack: Buffer.concat(pack)};
}

fs.mkdirSync(Files, {recursive: true});
const {list, pack} = packAssets(), program = fs.readFileSync('build-web/app.wasm');
const made = { // quality 11, the best, takes half a minute, and saves each first visit a tenth
    program: store(program, {ending: '.wasm', quality: 11}),
    script: store(fs.readFileSync('build-web/app.js'), {ending: '.js', quality: 11}),
    list: store(list, {quality: 11}),
    pack: store(pack, {quality: 11}),
    owl: store(fs.readFileSync('assets/pictures/owl.png')),
    bytes: program.length + list.length + pack.length,
};
await Promise.all(compressing);

for (const name of fs.readdirSync('web/page'))
    write(Page + name, fs.readFileSync('web/page/' + name, 'utf8').replace(/Made = {.*}/, `Made = ${JSON.stringify(made)}`));
write(Page + 'notices.html', notices());

// Tablets that have the page open go on with the files it began with, until they load it again.
const List = 'build-web/editions.json', MostEditions = 4, edition = JSON.stringify(made);
const former = fs.existsSync(List) ? JSON.parse(fs.readFileSync(List)) : [{edition: '', files: fs.readdirSync(Files)}];
const editions = [{edition, files: [...used]}, ...former.filter(each => each.edition != edition)].slice(0, MostEditions);
write(List, JSON.stringify(editions));
const kept = new Set(editions.flatMap(({files}) => files));
for (const name of fs.readdirSync(Files))
    if (!kept.has(name))
        fs.rmSync(Files + name);
