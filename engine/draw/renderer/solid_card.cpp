#include "solid_card.h"
#include "card.h"
#include "engine/draw/light.h"
#include "textures_on_card.h"
#include <GLES3/gl3.h>
#include <cmath>
#include <cstddef>

namespace engine {

static constexpr int ShadowSize = 1024;

struct SolidCard::Sun {
    Point3 _direction = Direction(Point3{0.4f, -1, 0.6f});
    Colour _colour{0.45f, 0.45f, 0.45f, 1};
    Colour _ambient = Light()._ambient;
    bool _casts = true;
    View _view;
};

SolidCard::SolidCard()
    : _program(MakeProgram(SolidVertex, SolidFragment, SkyColours)),
      _shadowProgram(MakeProgram(SolidVertex, SolidFragment, "#define SHADOW\n"))
{
    glGenBuffers(1, &_records);
    glUseProgram(_program);
    glUniform1i(glGetUniformLocation(_program, "pictures"), 0);
    glUniform1i(glGetUniformLocation(_program, "shadows"), 2);

    glGenTextures(1, &_shadows);
    glActiveTexture(GL_TEXTURE2);
    glBindTexture(GL_TEXTURE_2D, _shadows);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, ShadowSize, ShadowSize);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glActiveTexture(GL_TEXTURE0);
    GLint target = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &target);
    glGenFramebuffers(1, &_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _shadows, 0);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
}
SolidCard::~SolidCard()
{
    glDeleteProgram(_program);
    glDeleteProgram(_shadowProgram);
    glDeleteProgram(_cutShadowProgram);
    glDeleteProgram(_skyProgram);
    glDeleteVertexArrays(1, &_noCorners);
    glDeleteBuffers(1, &_records);
    glDeleteTextures(1, &_shadows);
    glDeleteFramebuffers(1, &_frame);
}

// ---- the sun ----

SolidCard::Sun SolidCard::Shining(const SolidList& list, const View& view)
{
    Sun sun;
    float reach = 60;
    for (const Light& light : All<Light>()) {
        if (!light.IsOn())
            continue;
        const Colour& colour = light._colour;
        sun._direction = Direction(light.Owner().WorldMatrix()._z);
        sun._colour = {colour._r * light._strength, colour._g * light._strength, colour._b * light._strength, 1};
        sun._ambient = light._ambient;
        sun._casts = light._casts;
        reach = light._reach;
        break;
    }
    // If the solids are spread wider than the light's `_reach`, there are only shadows near the camera.
    Point3 middle = list.Middle();
    float radius = list.Reach();
    if (radius > reach / 2) {
        radius = reach / 2;
        middle = view._eye + view._forward * radius;
    }
    const Turn turn = TurnTo(sun._direction, std::abs(sun._direction._y) > 0.99f ? Point3{0, 0, 1} : Point3{0, 1, 0});
    Matrix place{turn * Point3{1, 0, 0}, turn * Point3{0, 1, 0}, sun._direction, middle};
    // Moved by whole texels only, or the shadows' edges would crawl.
    const float texel = radius * 2 / ShadowSize;
    const auto onGrid = [&](Point3 axis) {
        const float at = Dot(middle, axis);
        return axis * (std::floor(at / texel) * texel - at);
    };
    place._at += onGrid(place._x) + onGrid(place._y);
    sun._view = View::OfCamera(place, {ShadowSize, ShadowSize}, radius * 2, -radius * 3, radius * 2);
    return sun;
}

// ---- drawing ----

static void SendMesh(MeshBody& mesh)
{
    struct Vertex {
        Point3 _at, _normal;
        Point _part;
        uint32_t _colour;
    };
    if (mesh._context != MeshBody::_nowContext) {
        mesh._context = MeshBody::_nowContext;
        glGenVertexArrays(1, &mesh._array);
        glGenBuffers(1, &mesh._buffer);
        glGenBuffers(1, &mesh._indices);
        mesh._changed = true;
    }
    glBindVertexArray(mesh._array);
    if (!mesh._changed)
        return;
    mesh._changed = false;
    std::vector<Vertex> vertices;
    vertices.reserve(mesh._corners.size());
    for (const Mesh::Corner& c : mesh._corners)
        vertices.push_back({c._at, c._normal, c._part, BytesOf(c._colour)});
    glBindBuffer(GL_ARRAY_BUFFER, mesh._buffer);
    glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(Vertex), vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh._indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, mesh._triangles.size() * 4, mesh._triangles.data(), GL_STATIC_DRAW);
    const auto point = [](int place, int count, int kind, bool normalised, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, kind, normalised, sizeof(Vertex), reinterpret_cast<void*>(offset));
    };
    point(0, 3, GL_FLOAT, false, offsetof(Vertex, _at));
    point(1, 3, GL_FLOAT, false, offsetof(Vertex, _normal));
    point(2, 2, GL_FLOAT, false, offsetof(Vertex, _part));
    point(3, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, _colour));
    for (int i = 4; i < 12; ++i) {
        glEnableVertexAttribArray(i);
        glVertexAttribDivisor(i, 1);
    }
}

void SolidCard::DrawRun(uint32_t program, const SolidList::Run& run)
{
    const Point3 texel = TexturesOnCard::TexelOf(run._texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, run._texture ? run._texture : TexturesOnCard::_atlas.Texture());
    glUniform3f(glGetUniformLocation(program, "texel"), texel._x, texel._y, texel._z);
    glUniform1f(glGetUniformLocation(program, "cut"), run._isCut ? 0.5f : 0);
    MeshBody& mesh = *run._mesh.Body();
    SendMesh(mesh);
    glBindBuffer(GL_ARRAY_BUFFER, _records);
    const size_t start = run._first * sizeof(SolidRecord);
    const auto at = [&](size_t offset) { return reinterpret_cast<void*>(start + offset); };
    constexpr int Size = sizeof(SolidRecord);
    for (int i = 0; i < 4; ++i)
        glVertexAttribPointer(4 + i, 3, GL_FLOAT, false, Size, at(i * sizeof(Point3)));
    glVertexAttribPointer(8, 4, GL_UNSIGNED_BYTE, true, Size, at(offsetof(SolidRecord, _colour)));
    glVertexAttribPointer(9, 4, GL_UNSIGNED_SHORT, false, Size, at(offsetof(SolidRecord, _texels)));
    glVertexAttribIPointer(10, 1, GL_UNSIGNED_INT, Size, at(offsetof(SolidRecord, _what)));
    glVertexAttribPointer(11, 4, GL_FLOAT, false, Size, at(offsetof(SolidRecord, _repeat)));
    run._bothSides ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
    glFrontFace(run._isMirrored ? GL_CCW : GL_CW);
    glDrawElementsInstanced(GL_TRIANGLES, mesh._triangles.size(), GL_UNSIGNED_INT, nullptr, run._count);
}

void SolidCard::DrawShadows(const SolidList& list, const Sun& sun)
{
    GLint target = 0, area[4];
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &target);
    glGetIntegerv(GL_VIEWPORT, area);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glViewport(0, 0, ShadowSize, ShadowSize);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(2, 8);
    for (const SolidList::Run& run : list.Runs()) {
        if (!run._castsShadow)
            continue;
        if (run._isCut && !_cutShadowProgram)
            _cutShadowProgram = MakeProgram(SolidVertex, SolidFragment, "#define SHADOW\n#define CUT\n");
        const uint32_t program = run._isCut ? _cutShadowProgram : _shadowProgram;
        glUseProgram(program);
        glUniformMatrix4fv(glGetUniformLocation(program, "camera"), 1, false, sun._view._matrix);
        DrawRun(program, run);
    }
    glDisable(GL_POLYGON_OFFSET_FILL);
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glViewport(area[0], area[1], area[2], area[3]);
}

static void SendSky(uint32_t program, const Sky& sky)
{
    glUniform3f(glGetUniformLocation(program, "skyTop"), sky._top._r, sky._top._g, sky._top._b);
    glUniform3f(glGetUniformLocation(program, "horizon"), sky._horizon._r, sky._horizon._g, sky._horizon._b);
}

void SolidCard::DrawSky(const Sky& sky, const View& view)
{
    if (!_skyProgram) {
        _skyProgram = MakeProgram(SkyVertex, SkyFragment, SkyColours);
        glGenVertexArrays(1, &_noCorners);
    }
    glUseProgram(_skyProgram);
    SendSky(_skyProgram, sky);
    const Point reach = view._pixels / (view._hasPerspective ? 2 * view._pixelsInAUnit : 2 * view._pixels._y);
    const Point3 axes[] = {view._right * reach._x, view._up * reach._y, view._forward};
    glUniformMatrix3fv(glGetUniformLocation(_skyProgram, "axes"), 1, false, &axes[0]._x);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glBindVertexArray(_noCorners);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

void SolidCard::DrawOpaque(const SolidList& list, const View& view, const Sky* sky)
{
    glBindBuffer(GL_ARRAY_BUFFER, _records);
    glBufferData(GL_ARRAY_BUFFER, list.Records().size() * sizeof(SolidRecord), list.Records().data(), GL_STREAM_DRAW);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
    const Sun sun = Shining(list, view);
    if (sun._casts)
        DrawShadows(list, sun);

    glUseProgram(_program);
    const auto place = [this](const char* name) { return glGetUniformLocation(_program, name); };
    const auto send = [&](const char* name, float x, float y, float z) { glUniform3f(place(name), x, y, z); };
    glUniformMatrix4fv(place("camera"), 1, false, view._matrix);
    glUniformMatrix4fv(place("sunView"), 1, false, sun._view._matrix);
    send("sun", sun._direction._x, sun._direction._y, sun._direction._z);
    send("sunColour", sun._colour._r, sun._colour._g, sun._colour._b);
    send("ambient", sun._ambient._r, sun._ambient._g, sun._ambient._b);
    send("eye", view._eye._x, view._eye._y, view._eye._z);
    glUniform1f(place("shadowTexel"), 2 / sun._view._pixelsInAUnit);
    glUniform1f(place("shadowStep"), sun._casts ? 1.0f / ShadowSize : 0);
    glUniform2f(place("haze"), sky ? sky->_hazeFrom : 0, sky ? sky->Thickness() : 0);
    if (sky)
        SendSky(_program, *sky);
    for (const SolidList::Run& run : list.Runs())
        if (!run._isClear)
            DrawRun(_program, run);
    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
}

void SolidCard::DrawGlasses(const SolidList& list, uint32_t first, uint32_t end)
{
    const uint32_t opaque = list.Records().size() - list.Glasses().size();
    glUseProgram(_program);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (SolidList::Run run : list.Runs())
        if (CutTo(run, opaque + first, opaque + end))
            DrawRun(_program, run);
    glDisable(GL_CULL_FACE);
}

}
