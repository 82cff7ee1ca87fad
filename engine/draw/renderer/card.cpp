#include "card.h"
#include "engine/scene/log.h"
#include "engine/scene/screen.h"
#include "engine/scene/time.h"
#include "free_memory.h"
#include "mesh_body.h"
#include "textures_on_card.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <utility>

namespace engine {

static uint32_t Compile(uint32_t kind, const char* define, const char* source)
{
    const uint32_t shader = glCreateShader(kind);
    const char* parts[] = {"#version 300 es\n", define, source};
    glShaderSource(shader, 3, parts, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char text[2000] = "";
        glGetShaderInfoLog(shader, sizeof text, nullptr, text);
        LogError("shader: {}", text);
    }
    return shader;
}

uint32_t MakeProgram(const char* vertex, const char* fragment, const char* define)
{
    const uint32_t program = glCreateProgram();
    const uint32_t shaders[] = {Compile(GL_VERTEX_SHADER, define, vertex),
                                Compile(GL_FRAGMENT_SHADER, define, fragment)};
    for (const uint32_t shader : shaders)
        glAttachShader(program, shader);
    glLinkProgram(program);
    // The linked program doesn't need its shaders any more. While they are attached, they take up memory.
    for (const uint32_t shader : shaders) {
        glDetachShader(program, shader);
        glDeleteShader(shader); // not before glDetachShader(): in a web page, a deleted shader can't be detached
    }
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) {
        char text[2000] = "";
        glGetProgramInfoLog(program, sizeof text, nullptr, text);
        LogError("shaders don't fit together: {}", text);
    }
    FreedMuch();
    return program;
}

Card::Program Card::MakeFlat(const char* define)
{
    Program program{MakeProgram(FlatVertex, FlatFragment, define)};
    const auto place = [&](const char* name) { return glGetUniformLocation(program._name, name); };
    program._camera = place("camera");
    program._screen = place("screen");
    program._texel = place("texel");
    program._haze = place("haze");
    program._range = place("range");
    program._order = place("order");
    glUseProgram(program._name);
    glUniform1i(place("pictures"), 0);
    glUniform1i(place("masks"), 1);
    return program;
}

static Card* card = nullptr;
Card& Card::Now() { return *card; }
bool Card::IsThere() { return card; }

Card::Card()
{
    ProgramFor(FlatList::Way::Usual);
    ProgramFor(FlatList::Way::Cover);
    ++MeshBody::_nowContext;
    glGenVertexArrays(1, &_array);
    glBindVertexArray(_array);
    for (int i = 0; i < 5; ++i) {
        glEnableVertexAttribArray(i);
        glVertexAttribDivisor(i, 1);
    }
    glGenBuffers(1, &_records);
    card = this;
}
Card::~Card()
{
    ++MeshBody::_nowContext;
    card = nullptr;
    for (Surface* surface : {&_picture, &_screen, &_smooth, &_resolved})
        surface->Free();
    for (const auto& programs : _programs)
        for (const Program& program : programs)
            glDeleteProgram(program._name);
    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(1, &_records);
    glDeleteTextures(1, &_masks);
}

void Card::Surface::Make(int width, int height, bool hasColour)
{
    if (!_frame) {
        glGenFramebuffers(1, &_frame);
        glGenRenderbuffers(1, &_colour);
        glGenRenderbuffers(1, &_depth);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    if (width == _width && height == _height)
        return;
    _width = width;
    _height = height;
    const auto attach = [&](uint32_t buffer, uint32_t format, uint32_t place) {
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, _samples, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, buffer);
    };
    attach(_depth, GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
    if (hasColour)
        attach(_colour, GL_RGBA8, GL_COLOR_ATTACHMENT0);
}
void Card::Surface::Free()
{
    glDeleteFramebuffers(1, &_frame);
    glDeleteRenderbuffers(1, &_colour);
    glDeleteRenderbuffers(1, &_depth);
}

/// Tells the card that nobody will read these buffers, so that a tablet's card needn't write them to memory.
static void Discard(uint32_t target, std::initializer_list<uint32_t> buffers)
{
    glInvalidateFramebuffer(target, GLsizei(buffers.size()), buffers.begin());
}

void Card::SetHiddenScreen(int width, int height)
{
    _screen.Make(width, height, true);
    DrawToScreen();
}
void Card::SetWindowAsScreen()
{
    _screen.Free();
    _screen = {};
    DrawToScreen();
}
void Card::ShowBetweenBars(int windowHeight)
{
    const int width = _screen._width, height = _screen._height, bar = (windowHeight - height) / 2;
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _screen._frame);
    glBlitFramebuffer(0, 0, width, height, 0, bar, width, bar + height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    DrawToScreen();
}

void Card::EndFrame()
{
    if (_target)
        Discard(GL_FRAMEBUFFER, {GL_DEPTH_ATTACHMENT, GL_STENCIL_ATTACHMENT});
    else
        Discard(GL_FRAMEBUFFER, {GL_DEPTH});
}

void Card::DrawTo(TextureBody& picture)
{
    picture.Become(PictureSource::Kind::Drawn);
    TexturesOnCard::Send(picture);
    _picture.Make(picture._width, picture._height, false);
    _target = _picture._frame;
    glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, picture._place._own, 0, 0);
    _stencil = 0;
}
void Card::DrawToScreen()
{
    glBindFramebuffer(GL_FRAMEBUFFER, _target = _screen._frame);
    _stencil = 0;
}

void Card::FreeUnused()
{
    if (std::exchange(_hasSolids, false))
        return;
    _solids.reset();
    for (Surface* surface : {&_smooth, &_resolved}) {
        surface->Free();
        *surface = {};
    }
}

/// Lowers the number of samples for smooth edges if most of the latest frames were slow. It is never raised again.
void Card::ChooseSamples()
{
    constexpr float Late = 1 / 40.0f;
    _late = Lerp(_late, Time::UnscaledFrame() > Late ? 1 : 0, 0.02f);
    if (_late < 0.6f || !_samples)
        return;
    _late = 0;
    _samples = _samples == 4 ? 2 : 0;
    _smooth.Free();
    _smooth = {};
}

void Card::BeginSmooth(Point size)
{
    ChooseSamples();
    _smooth._samples = _samples;
    _smooth.Make(int(size._x), int(size._y), true);
    _stencil = 0;
}

void Card::EndSmooth()
{
    Discard(GL_FRAMEBUFFER, {GL_DEPTH_ATTACHMENT, GL_STENCIL_ATTACHMENT});
    const int width = _smooth._width, height = _smooth._height;
    const auto copy = [&](uint32_t from, uint32_t to) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
        glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    };
    uint32_t from = _smooth._frame;
    // OpenGL ES can only join the samples of each pixel if the format stays the same, but the window may have another
    // format. So the samples are first joined in _resolved, and the result is copied to the window.
    if (!_target) {
        _resolved.Make(width, height, true);
        copy(from, _resolved._frame);
        Discard(GL_READ_FRAMEBUFFER, {GL_COLOR_ATTACHMENT0});
        from = _resolved._frame;
    }
    copy(from, _target);
    Discard(GL_READ_FRAMEBUFFER, {GL_COLOR_ATTACHMENT0});
    glBindFramebuffer(GL_FRAMEBUFFER, _target);
    _stencil = 0;
}

std::vector<uint8_t> Card::Read(TextureBody& picture)
{
    std::vector<uint8_t> pixels(size_t(picture._width) * picture._height * 4);
    DrawTo(picture);
    glReadPixels(0, 0, picture._width, picture._height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    DrawToScreen();
    for (uint8_t* p = pixels.data(); p != pixels.data() + pixels.size(); p += 4)
        if (const int alpha = p[3]; alpha && alpha != 255)
            for (int c = 0; c < 3; ++c)
                p[c] = std::min((p[c] * 255 + alpha / 2) / alpha, 255);
    return pixels;
}

SolidCard& Card::Solids()
{
    _hasSolids = true;
    if (!_solids)
        _solids = std::make_unique<SolidCard>();
    return *_solids;
}

void Card::DrawSky(const Sky& sky, const View& view) { Solids().DrawSky(sky, view); }

void Card::DrawWorld(const SolidList& solids, const FlatList& flat, const View& view, const Sky* sky)
{
    if (solids.IsEmpty() && !sky && !view._hasPerspective)
        return DrawFlat(flat, view);
    _step = 0;
    glDisable(GL_DEPTH_TEST);
    if (!solids.IsEmpty())
        Solids().DrawOpaque(solids, view, sky);
    Send(flat);
    // Flat graphics are drawn in their order. Each translucent solid is drawn after the last graphic that it may cover.
    const std::vector<SolidList::Glass>& glasses = solids.Glasses();
    uint32_t flatDone = 0, glassesDone = 0;
    for (uint32_t i = 0; i < glasses.size(); ++i) {
        const uint32_t end = flat.EndOfLast(flatDone, [&](Point3 place) { return glasses[i].MayCover(place, view); });
        if (end == flatDone)
            continue;
        Solids().DrawGlasses(solids, std::exchange(glassesDone, i), i);
        DrawRecords(flat, std::exchange(flatDone, end), end, view, sky);
    }
    if (!glasses.empty())
        Solids().DrawGlasses(solids, glassesDone, glasses.size());
    DrawRecords(flat, flatDone, flat.Records().size(), view, sky);
}

void Card::DrawFlat(const FlatList& list, const View& view)
{
    DrawCovers(list, view);
    DrawRecords(list, 0, list.Records().size(), view, nullptr);
}

const Card::Program& Card::ProgramFor(FlatList::Way way)
{
    constexpr const char* Defines[] = {"", "#define DASHED\n", "#define ONCE\n", "#define COVER\n"};
    Program& program = _programs[_counts][int(way)];
    if (!program._name)
        program = MakeFlat((std::string(Defines[int(way)]) + (_counts ? "#define COUNTED\n" : "")).c_str());
    return program;
}

void Card::Use(const Program& program, const View& view, const Sky* sky)
{
    glUseProgram(program._name);
    glUniform2f(program._haze, sky ? sky->_hazeFrom : 0, sky ? sky->Thickness() : 0);
    glUniformMatrix4fv(program._camera, 1, GL_FALSE, view._matrix);
    glUniform2f(program._screen, view._pixels._x, view._pixels._y);
}

void Card::SendMasks(const std::vector<FlatList::Mask>& masks)
{
    constexpr int InARow = 256;
    const int rows = (int(masks.size()) + InARow - 1) / InARow;
    glActiveTexture(GL_TEXTURE1);
    if (rows > _maskRows) {
        glDeleteTextures(1, &_masks);
        glGenTextures(1, &_masks);
        glBindTexture(GL_TEXTURE_2D, _masks);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32F, InARow * 4, rows);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
        _maskRows = rows;
    } else
        glBindTexture(GL_TEXTURE_2D, _masks);
    for (int row = 0; row < rows; ++row) {
        const int count = std::min(InARow, int(masks.size()) - row * InARow);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, row, count * 4, 1, GL_RGBA, GL_FLOAT, masks.data() + row * InARow);
    }
    glActiveTexture(GL_TEXTURE0);
}

void Card::DrawRun(const Program& program, const FlatList::Run& run, size_t below)
{
    const uint32_t texture = run._texture ? run._texture : TexturesOnCard::_atlas.Texture();
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    const Point3 texel = TexturesOnCard::TexelOf(run._texture);
    glUniform3f(program._texel, texel._x, texel._y, texel._z);
    glUniform2f(program._order, float(run._first + below), _step);
    const size_t start = size_t(run._first) * sizeof(Record); // OpenGL ES 3.0 can't begin with a later instance
    for (int i = 0; i < 5; ++i)
        glVertexAttribIPointer(i, 4, GL_UNSIGNED_INT, sizeof(Record), reinterpret_cast<void*>(start + i * 16));
    // Each record is drawn as a strip of triangles. These are the numbers of points in a strip: Round for covers, which
    // follow round corners, and Ring for other records, which may consist of a border only.
    constexpr int Round = 12, Ring = 10;
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, run._way == FlatList::Way::Cover ? Round : Ring, run._count);
}

void Card::Send(const FlatList& list)
{
    if (list.Records().empty())
        return;
    glBindBuffer(GL_ARRAY_BUFFER, _records);
    glBufferData(GL_ARRAY_BUFFER, list.Records().size() * sizeof(Record), list.Records().data(), GL_STREAM_DRAW);
    SendMasks(list.Masks());
}

/// Sends the list to the card, and writes the depth of all opaque areas, but no colours. When the records are painted
/// afterwards, the card skips everything behind these areas.
void Card::DrawCovers(const FlatList& list, const View& view)
{
    const size_t count = list.Records().size(), inFront = _inFront ? _inFront->Records().size() : 0;
    _step = 2 / float(count + inFront + 2);
    if (!count)
        return;
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LESS);
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    glColorMask(false, false, false, false);
    glDisable(GL_CULL_FACE);
    glBindVertexArray(_array);
    const Program& program = ProgramFor(FlatList::Way::Cover);
    const auto draw = [&](const FlatList& covers, const View& seen, size_t below) {
        Send(covers);
        Use(program, seen, nullptr);
        DrawRun(program, {0, uint32_t(covers.Records().size()), 0, FlatList::Way::Cover}, below);
    };
    if (inFront)
        draw(*_inFront, View::OfScreen(view._pixels, Screen::Height()), count);
    draw(list, view, 0);
    glColorMask(true, true, true, true);
}

void Card::DrawRecords(const FlatList& list, uint32_t first, uint32_t end, const View& view, const Sky* sky)
{
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, _counts ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glBindVertexArray(_array);
    glBindBuffer(GL_ARRAY_BUFFER, _records);
    const Program* used = nullptr;
    for (FlatList::Run run : list.Runs()) {
        if (!CutTo(run, first, end))
            continue;
        const Program& program = ProgramFor(run._way);
        if (used != &program)
            Use(*(used = &program), view, sky);
        if (run._way != FlatList::Way::Once) {
            DrawRun(program, run);
            continue;
        }
        if (_stencil == 0 || _stencil == 255) {
            glClear(GL_STENCIL_BUFFER_BIT);
            _stencil = 0;
        }
        ++_stencil;
        glEnable(GL_STENCIL_TEST);
        glStencilFunc(GL_NOTEQUAL, _stencil, 255);
        glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
        glUniform2f(program._range, 0.99f, 2);
        DrawRun(program, run);
        glUniform2f(program._range, 0.002f, 0.99f);
        DrawRun(program, run);
        glDisable(GL_STENCIL_TEST);
    }
}

}
