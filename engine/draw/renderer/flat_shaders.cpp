#include "card.h"

namespace engine {

// These shaders draw the records of a FlatList. DASHED, ONCE and COVER are defined for the ways of the same names (see
// FlatList::Way), COUNTED while Card::_counts is set.

const char* const FlatVertex = R"(
precision highp float; precision highp int; precision highp sampler2D;
layout(location = 0) in uvec4 a0; layout(location = 1) in uvec4 a1; layout(location = 2) in uvec4 a2;
layout(location = 3) in uvec4 a3; layout(location = 4) in uvec4 a4;
uniform mat4 camera;
uniform vec2 screen; // pixels
// The number of the first record, and the step in depth by which each record is nearer than the one before. If the step
// is 0, each record has the depth of its place in the world.
uniform vec2 order;
uniform sampler2D masks; // four texels for each mask, laid out like FlatList::Mask

const int Oval = 1, Line = 2, Hill = 3, Corners = 4;
const float Upright = 0.05; // pixels; a picture that slants by less counts as upright
const vec4 Nowhere = vec4(2, 2, 2, 1);

// The record that is being drawn, as Unpack() reads it from a0 to a4. Record explains its parts.
vec3 a, b, c, d;
vec4 low, high, border; // colours
vec2 radiusBorder, dashSoft; // what they hold depends on the kind: see the table in Record
int kind, mask;
bool isHard; // a picture, whose edges aren't smoothed
bool Has(uint flag) { return (a4.z & flag) != 0u; } // a Record::Flag

vec4 Rgba(uint c)
{
    vec4 v = vec4(c & 255u, c >> 8 & 255u, c >> 16 & 255u, c >> 24) / 255.0;
    return vec4(v.rgb * v.a, v.a);
}
void Unpack()
{
    a = uintBitsToFloat(a0.xyz);
    b = uintBitsToFloat(uvec3(a0.w, a1.xy));
    c = uintBitsToFloat(uvec3(a1.zw, a2.x));
    d = uintBitsToFloat(a2.yzw);
    low = Rgba(a3.x);
    high = Rgba(a3.y);
    kind = int(a4.z & 7u);
    mask = int(a4.w);
    isHard = Has(8u);
    radiusBorder = unpackHalf2x16(a4.x);
    dashSoft = unpackHalf2x16(a4.y);
    border = kind < Line && !isHard && radiusBorder.y > 0.0 ? Rgba(a2.w) : vec4(0);
    if (Has(64u)) { // it always faces the camera
        vec3 x = normalize(vec3(camera[0].x, camera[1].x, camera[2].x));
        vec3 y = normalize(vec3(camera[0].y, camera[1].y, camera[2].y));
        b = x * b.x + y * b.y;
        c = x * c.x + y * c.y;
    }
}

vec2 Left(vec2 v) { return vec2(-v.y, v.x); }
vec2 Pixel(vec4 p) { return p.xy / p.w * screen * 0.5; }
vec4 Mask(int mask, int row) { return texelFetch(masks, ivec2(mask % 256 * 4 + row, mask / 256), 0); }

// Cuts a box to its masks. `from` is its lower left corner, and `to` its upper right corner. The whole box reaches from
// -1 to 1. Returns false if nothing is left.
// - What is painted may be a little too large here, because the fragment shader cuts it exactly. Masks at another angle
//   than the box are left to that shader.
// - A cover must not be too large. It keeps well inside the masks, and isn't drawn if a mask has another angle.
bool CutToMasks(inout vec2 from, inout vec2 to)
{
    for (int at = mask, i = 0; at > 0 && i < 2; at = int(Mask(at, 2).w), ++i) {
        vec4 right = Mask(at, 0), up = Mask(at, 1), form = Mask(at, 2);
        vec2 size = vec2(dot(right.xyz, b), dot(up.xyz, c));
        bool isTurned = abs(dot(up.xyz, b)) + abs(dot(right.xyz, c)) > 0.1 || size.x * size.y == 0.0;
#ifdef COVER
        if (isTurned)
            return false;
        vec2 reach = max(form.xy - 0.3 * form.z - 0.5, 0.0); // keeps clear of the mask's round corners
#else
        if (isTurned)
            continue;
        vec2 reach = form.xy + 1.5; // some room, as texts are moved to a whole pixel later
#endif
        vec2 middle = vec2(dot(right, vec4(a, 1)), dot(up, vec4(a, 1)));
        vec2 one = (-reach - middle) / size, other = (reach - middle) / size;
        from = max(from, min(one, other));
        to = min(to, max(one, other));
    }
    return from.x < to.x && from.y < to.y;
}

#ifdef COVER
// A cover is drawn as a strip of triangles between six columns of two corners each. Nothing behind it will be painted,
// so it must lie inside the area that its record fills with opaque pixels.

vec4 InHill(vec2 corner)
{
    bool isLast = corner.x > 0.0, isTop = corner.y > 0.0;
    vec4 top = camera * vec4(isLast ? b : a, 1), base = camera * vec4(isLast ? d : c, 1), at = isTop ? top : base;
    vec2 along = normalize(Pixel(camera * vec4(b, 1)) - Pixel(camera * vec4(a, 1))), down = Pixel(base) - Pixel(top);
    vec2 up = -normalize(down), side = Left(up) * sign(dot(Left(up), along));
    vec2 belowEdge = down * min(1.5 / max(abs(dot(Left(along), down)), 0.001), 1.0);
    vec2 move = (isTop ? belowEdge : 0.1 * up) - 0.1 * corner.x * side;
    return at + vec4(move * 2.0 / screen * at.w, 0, 0);
}

// Returns how far the outline of a box with round corners bends inwards at the place `at` of a side. In the middle of
// the side, where `at` is 0, it doesn't bend. `reach` is half the side's length, `round` the radius of the corners.
// Each corner is simplified to two straight lines.
float Bend(float at, float reach, float round)
{
    float into = max(abs(at) - reach + round, 0.0);
    return max(0.414 * into, 2.414 * into - 1.414 * round);
}

vec4 InBox(int column, vec2 corner)
{
    vec2 right = (camera * vec4(b, 0)).xy * screen * 0.5, up = (camera * vec4(c, 0)).xy * screen * 0.5, size = d.xy;
    vec2 pixel = size * vec2(length(up), length(right)) / max(abs(right.x * up.y - right.y * up.x), 1e-6);
    vec2 from = vec2(-1), to = vec2(1), reach = size;
    float round = 0.0;
    if (isHard) {
        bool isTurned = abs(right.y) + abs(up.x) >= Upright;
        if (isTurned && Has(0x800000u))
            return Nowhere;
        if (isTurned)
            reach -= pixel; // without its smooth edges, which aren't opaque
        from = vec2(radiusBorder.x, dashSoft.x) + 0.1 * pixel / size;
        to = vec2(radiusBorder.y, dashSoft.y) - 0.1 * pixel / size;
    } else {
        bool isBorderOpaque = border.a == 1.0 && dashSoft.x == 0.0;
        float rim = isBorderOpaque ? 0.0 : radiusBorder.y;
        round = min(radiusBorder.x, min(size.x, size.y));
        if (kind == Oval) { // treated as a circle of radius 1: lengths become parts of that radius
            rim /= min(size.x, size.y);
            pixel /= size;
            size = vec2(1);
            round = 1.0;
        }
        rim = max(rim + max(pixel.x, pixel.y), dashSoft.y);
        reach = size - rim;
        round = max(round - rim, 0.0);
    }
    from = max(from, -reach / size);
    to = min(to, reach / size);
    if (!CutToMasks(from, to))
        return Nowhere;
    from *= size;
    to *= size;
    int inwards = min(column, 5 - column);
    float x = reach.x - round * (inwards == 0 ? 0.0 : inwards == 1 ? 0.293 : 1.0);
    // If the masks leave only the upper or lower end of a round shape, the cover must be as narrow as that end.
    x = min(x, reach.x - Bend(clamp(0.0, from.y, to.y), reach.y, round));
    x = clamp(corner.x * x, from.x, to.x);
    float height = reach.y - Bend(x, reach.x, round);
    float y = corner.y > 0.0 ? min(height, to.y) : max(-height, from.y);
    return camera * vec4(a + b * x / size.x + c * y / size.y, 1);
}

void main()
{
    Unpack();
    int column = gl_VertexID >> 1;
    vec2 corner = vec2(column > 2, gl_VertexID & 1) * 2.0 - 1.0;
    bool isOpaque = low.a * high.a == 1.0 && (!isHard || Has(0x400000u));
    gl_Position = Nowhere;
    if (isOpaque && kind < Line)
        gl_Position = InBox(column, corner);
    if (isOpaque && kind == Hill && mask == 0)
        gl_Position = InHill(corner);
    // Corners that are too near or too far to be seen keep their depth, so that they stay invisible.
    if (abs(gl_Position.z) <= gl_Position.w)
        gl_Position.z = 1.0 - order.y * (order.x + float(gl_InstanceID) + 0.5); // half a step behind its own record
}

#else

uniform vec3 texel; // turns texels into texture coordinates: see TexturesOnCard::TexelOf()
uniform vec2 haze; // the distance at which it begins, and Sky::Thickness()
out vec4 place; // x and y from the middle of the shape, then half the shape's width and height
out vec4 tint; out vec4 inMask; out vec3 tex; out float radius;
flat out vec4 edge;
// The width of the border, the length of a dash, the softness, and a sum: one bit for each corner that isn't rounded
// (as in Look::_square), plus 16 if a picture is painted in one colour.
flat out vec4 form;
flat out vec3 maskA; flat out vec3 maskB; // half width, half height and radius of the two innermost masks
// Tells the fragment shader which pixels are far from all edges, as these need less work: those whose `place` is less
// than x and y away from the middle. z is a length that is greater than the width of a pixel. All three are in the
// units of `place`.
flat out vec3 filled;

void main()
{
    Unpack();
    int at = min(gl_VertexID, 3);
    vec2 corner = vec2(at & 1, at >> 1) * 2.0 - 1.0, f = corner * 0.5 + 0.5;
    vec4 texels = vec4(a3.z & 65535u, a3.z >> 16, a3.w & 65535u, a3.w >> 16);
    edge = border;
    form = isHard ? vec4(0) : vec4(radiusBorder.y, dashSoft, a4.z >> 16 & 15u);
    form.w += Has(128u) ? 16.0 : 0.0;
    radius = isHard ? 0.0 : radiusBorder.x;
    maskA = maskB = vec3(1e6, 1e6, 0);
    inMask = place = vec4(0);
    filled = vec3(-1, -1, 1e6);
    tint = mix(low, high, f.y);
    tex = vec3(0);
    gl_Position = Nowhere;
    if (low.a + high.a + edge.a == 0.0)
        return; // nothing to see

    vec3 world;
    if (kind == Corners) {
        world = at == 0 ? a : at == 1 ? b : at == 2 ? c : d;
        uint texel = at == 0 ? a3.z : at == 1 ? a3.w : at == 2 ? a4.x : a4.y;
        texels = vec4(texel & 65535u, texel >> 16, texel & 65535u, texel >> 16);
        place = vec4(0, 0, 1e6, 1e6);
        filled.xy = vec2(1);
        form.xyz = vec3(0);
        radius = 0.0;
        gl_Position = camera * vec4(world, 1);
    } else if (kind >= Line) { // a line or hill; calculated in pixels, so that lines always face the viewer
        vec4 from = camera * vec4(a, 1), to = camera * vec4(b, 1);
        const float Near = 0.01;
        if (max(from.w, to.w) < Near)
            return;
        if (from.w < Near) { float part = (Near - from.w) / (to.w - from.w); from = mix(from, to, part); a = mix(a, b, part); }
        if (to.w < Near) { float part = (Near - to.w) / (from.w - to.w); to = mix(to, from, part); b = mix(b, a, part); }
        vec2 p0 = Pixel(from), p1 = Pixel(to);
        float len = length(p1 - p0);
        vec2 t = len > 0.0 ? (p1 - p0) / len : vec2(1, 0);
        vec3 right = vec3(camera[0].x, camera[1].x, camera[2].x), up = vec3(camera[0].y, camera[1].y, camera[2].y);
        bool isLast = corner.x > 0.0;
        float w = isLast ? to.w : from.w;
        float unit = length(up) * screen.y * 0.5 / w; // how many pixels a unit of the world has here
        world = isLast ? b : a;
        vec2 offset = vec2(0);
        if (kind == Line) {
            vec2 before = Pixel(camera * vec4(c, 1)), after = Pixel(camera * vec4(d, 1));
            radius = (isLast ? radiusBorder.y : radiusBorder.x) * unit;
            float r = radius + 1.0;
            vec2 o = isLast ? after - p1 : p0 - before;
            float ol = length(o);
            o = ol > 0.0 ? o / ol : vec2(0);
            if (ol == 0.0 || dot(o, t) < -0.3)
                offset = ((isLast ? t : -t) + Left(t) * corner.y) * r; // an end or a sharp corner: room for a round end
            else
                offset = Left(t + o) * (r / (1.0 + dot(t, o))) * corner.y; // the next piece has the same corners there
            vec2 p = (isLast ? p1 : p0) + offset - (p0 + p1) * 0.5;
            place = vec4(dot(p, t), dot(p, Left(t)), len * 0.5 + radius, radius);
            tint = isLast ? high : low;
        } else {
            vec3 base = isLast ? d : c;
            vec2 down = Pixel(camera * vec4(base, 1)) - (isLast ? p1 : p0);
            vec2 side = Left(t) * (dot(Left(t), down) > 0.0 ? -1.0 : 1.0);
            if (corner.y > 0.0)
                offset = -2.0 * down / max(length(down), 1e-6);
            else
                world = base;
            vec2 p = Pixel(camera * vec4(world, 1)) + offset - p0;
            place = vec4(0, dot(p, side) + 1e3, 1e6, 1e3);
            filled = vec3(1, 1e3 - 4.0, 3);
            radius = 0.0;
            tint = corner.y > 0.0 ? high : low;
        }
        form.xyz = vec3(0);
        world += (right / dot(right, right) * offset.x / screen.x + up / dot(up, up) * offset.y / screen.y) * 2.0 * w;
        gl_Position = camera * vec4(world, 1);
    } else {
        vec4 middle = camera * vec4(a, 1);
        vec2 toPixels = screen * 0.5 / max(middle.w, 1e-3), size = d.xy;
        vec4 toRight = camera * vec4(b, 0), toTop = camera * vec4(c, 0);
        vec2 right = toRight.xy * toPixels, up = toTop.xy * toPixels;
        bool isUpright = abs(right.y) + abs(up.x) < Upright, hasEvenPixels = abs(toRight.w) + abs(toTop.w) < 1e-4 * middle.w;
        bool isPart = isHard && isUpright && hasEvenPixels;
        if (isHard && !isPart && Has(0x800000u))
            return;
        isHard = isHard && (isUpright || !Has(0x100000u));
        vec2 margin = isHard ? vec2(0) : vec2(form.z) + size / max(vec2(length(right), length(up)), vec2(0.01));
        vec2 whole = 1.0 + margin / max(size, vec2(1e-4)), outline = isHard ? vec2(1e6) : size;
        vec2 pixel = size * vec2(length(up), length(right)) / max(abs(right.x * up.y - right.y * up.x), 1e-6);
        if (kind == Oval) { // treated as a circle of radius 1: lengths become parts of that radius
            form.xyz /= min(size.x, size.y);
            pixel /= size;
            size = outline = vec2(1);
            radius = 1.0;
        }
        if (hasEvenPixels) {
            filled.z = 3.0 * max(pixel.x, pixel.y);
            float rim = max(form.x + filled.z, form.z), round = min(radius, min(size.x, size.y));
            filled.xy = outline - max(rim, 0.3 * round + 0.71 * rim);
        }
        vec2 to = isPart ? vec2(radiusBorder.y, dashSoft.y) : whole;
        vec2 from = isPart ? vec2(radiusBorder.x, dashSoft.x) : -whole;
        if (!CutToMasks(from, to))
            return;
        vec2 e = mix(from, to, f);
        if (low.a + high.a == 0.0 && form.z == 0.0 && min(filled.x, filled.y) > 0.0) { // only a border: draws a ring
            int way = gl_VertexID >> 1;
            e = vec2(way + 1 & 2, way & 2) - 1.0;
            e = clamp(e * ((gl_VertexID & 1) == 0 ? whole : filled.xy / size), from, to);
        }
        place = vec4(e * size, outline);
        world = a + b * e.x + c * e.y;
        tint = mix(low, high, e.y / whole.y * 0.5 + 0.5);
        f = e * 0.5 + 0.5;
        gl_Position = camera * vec4(world, 1);
        // Record::Sharp: if the picture is upright and takes as many pixels as it has texels, it is moved so that each
        // texel falls on exactly one pixel.
        if (Has(16u)) {
            vec2 box = texels.zw - texels.xy;
            if (abs(right.y) + abs(up.x) < 0.02 && abs(right.x * 2.0 - box.x) < 0.5 && abs(up.y * 2.0 - box.y) < 0.5) {
                vec2 start = floor((middle.xy / middle.w * 0.5 + 0.5) * screen - box * 0.5 + 0.5 + 1.0 / 64.0);
                gl_Position = vec4(((start + f * box) / screen * 2.0 - 1.0) * middle.w, middle.zw);
            }
        }
    }
    // Corners that are too near or too far to be seen keep their depth, so that they stay invisible.
    if (order.y > 0.0 && abs(gl_Position.z) <= gl_Position.w)
        gl_Position.z = 1.0 - order.y * (order.x + float(gl_InstanceID) + 1.0);
    float seen = 1.0 - clamp((gl_Position.w - haze.x) * haze.y, 0.0, 1.0);
    tint *= seen;
    edge *= seen;
    tex = vec3((mix(texels.xy, texels.zw, f) - vec2(0, texel.z)) * texel.xy, float(a4.z >> 8 & 255u));

    if (mask > 0) {
        vec4 w = vec4(world, 1);
        vec4 form = Mask(mask, 2);
        inMask.xy = vec2(dot(Mask(mask, 0), w), dot(Mask(mask, 1), w));
        maskA = form.xyz;
        int parent = int(form.w);
        if (parent > 0) {
            inMask.zw = vec2(dot(Mask(parent, 0), w), dot(Mask(parent, 1), w));
            maskB = Mask(parent, 2).xyz;
        }
    }
}
#endif
)";

const char* const FlatFragment = R"(
precision highp float; precision highp int; precision mediump sampler2DArray;
#ifdef COVER
void main() {}
#else
in vec4 place; in vec4 tint; in vec4 inMask; in vec3 tex; in float radius;
flat in vec4 edge; flat in vec4 form; flat in vec3 maskA; flat in vec3 maskB; flat in vec3 filled;
uniform sampler2DArray pictures;
#ifdef ONCE
// A translucent line is drawn twice: first the pixels that it covers fully, then those at its edges, which it covers in
// part. `range` tells how much of a pixel must be covered this time: from x to y, where 1 is the whole pixel. The
// stencil keeps the line from painting a pixel twice.
uniform vec2 range;
#endif
out vec4 colour;

// Returns how far p lies outside a rounded rectangle; negative: inside.
float Box(vec2 p, vec2 size, float r)
{
    vec2 q = abs(p) - size + r;
    return min(max(q.x, q.y), 0.0) + length(max(q, 0.0)) - r;
}
// Returns how much d changes from one pixel to the next.
float Width(float d) { return max(length(vec2(dFdx(d), dFdy(d))), 1e-6); }

#ifdef DASHED
// Returns how far p lies outside the nearest dash of the border; negative: inside. Dashes have round ends, and each
// quarter of the outline has a whole number of them.
float Dash(vec2 p, float d, vec2 size, float r, float width, float period)
{
    p = abs(p);
    float q = r - width * 0.5;
    vec2 s = size - r;
    float arc = q * 1.5707963;
    float along = p.x < s.x ? p.x : p.y < s.y ? s.x + arc + s.y - p.y : s.x + q * atan(p.x - s.x, p.y - s.y);
    float total = s.x + arc + s.y;
    float step = total / max(floor(total / period + 0.5), 1.0);
    float a = abs(along - (floor(along / step) + 0.5) * step);
    return length(vec2(max(a - (step * 0.54 - width) * 0.5, 0.0), d + width * 0.5)) - width * 0.5;
}
#endif

// Returns the colour with the shape's outline: cut off there, with its border, or fading out softly.
vec4 Edged(vec4 fill)
{
    int corner = (place.x > 0.0 ? 1 : 0) + (place.y > 0.0 ? 2 : 0);
    float r = (int(form.w) >> corner & 1) == 0 ? min(radius, min(place.z, place.w)) : 0.0;
    // Width() compares neighbouring pixels. If this function isn't called for one of them, the result is wrong.
    // This only happens far from all edges, where any width will do if it isn't too large.
    float d = Box(place.xy, place.zw, r), w = min(Width(d), filled.z);
    if (form.z > 0.0) {
        float s = clamp(0.5 - d / (2.0 * form.z), 0.0, 1.0);
        return fill * (s * s * (3.0 - 2.0 * s));
    }
    float all = clamp(0.5 - d / w, 0.0, 1.0);
#ifdef ONCE
    if (all < range.x || all >= range.y)
        discard;
#endif
#ifdef DASHED
    if (form.y > 0.0) {
        float dash = Dash(place.xy, d, place.zw, r, form.x, form.y);
        float b = clamp(0.5 - dash / Width(dash), 0.0, 1.0);
        return fill * all * (1.0 - edge.a * b) + edge * b;
    }
#endif
    float inner = clamp(0.5 - (d + form.x) / w, 0.0, 1.0);
    return fill * inner + edge * (all - inner);
}

void main()
{
    vec4 fill = texture(pictures, tex);
    fill = tint * (form.w >= 16.0 ? fill.aaaa : fill);
    vec2 seen = vec2(1);
    // Most pixels lie far from all edges, and are done already.
    vec4 unmasked = vec4(maskA.xy - maskA.z, maskB.xy - maskB.z) - 0.5; // lengths in masks are in pixels
    bool isPlain = all(lessThan(abs(place.xy), filled.xy)) && all(lessThan(abs(inMask), unmasked));
#ifdef ONCE
    isPlain = false; // Edged() has to compare each pixel with `range`
#endif
    if (!isPlain) {
        fill = Edged(fill);
        seen = clamp(0.5 - vec2(Box(inMask.xy, maskA.xy, maskA.z), Box(inMask.zw, maskB.xy, maskB.z)), 0.0, 1.0);
    }
    // A little noise hides the steps of wide gradients.
    fill.rgb += (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5) * fill.a / 255.0;
    colour = fill * seen.x * seen.y;
#ifdef COUNTED
    colour = vec4(1, !isPlain, 0, 1) / 255.0; // red counts all painted pixels, green those near edges
#endif
}
#endif
)";

}
