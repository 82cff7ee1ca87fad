#include "solid_card.h"

namespace engine {

const char* const SkyColours = R"(
precision highp float;
uniform vec3 skyTop, horizon;
vec3 SkyAt(vec3 way)
{
    float below = 1.0 - clamp(normalize(way).y * 1.8, 0.0, 1.0);
    return mix(skyTop, horizon, below * below);
}
)";

const char* const SkyVertex = R"(
uniform mat3 axes; // columns: from the middle of the view to its right edge, to its upper edge, and ahead
out vec3 way;
void main()
{
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0;
    way = axes * vec3(corner, 1);
    gl_Position = vec4(corner, 0, 1);
}
)";

const char* const SkyFragment = R"(
in vec3 way;
out vec4 result;
void main() { result = vec4(SkyAt(way), 1); }
)";

const char* const SolidVertex = R"(
precision highp float; precision highp int;
// Locations 0 to 3 hold a Mesh::Corner, the others a SolidRecord.
layout(location = 0) in vec3 at; layout(location = 1) in vec3 turned; layout(location = 2) in vec2 corner;
layout(location = 3) in vec4 paint;
layout(location = 4) in vec3 x; layout(location = 5) in vec3 y; layout(location = 6) in vec3 z; layout(location = 7) in vec3 t;
layout(location = 8) in vec4 colour; layout(location = 9) in vec4 box; layout(location = 10) in uint what;
layout(location = 11) in vec4 repeated;
uniform mat4 camera;
uniform vec3 texel; // turns texels into texture coordinates: see TexturesOnCard::TexelOf()
out vec2 part;
flat out vec4 texels; flat out vec4 form; // form: layer, shine, is it lit?, does the picture repeat?
#ifndef SHADOW
uniform mat4 sunView;
uniform float shadowTexel; // the size of two texels of the shadows' picture, in units of the world
out vec3 world; out vec3 normal; out vec4 tint; out vec3 inShadow;
#endif
void main()
{
    vec3 p = x * at.x + y * at.y + z * at.z + t;
    gl_Position = camera * vec4(p, 1);
    part = corner * repeated.xy + repeated.zw;
    texels = vec4(box.xy - vec2(0, texel.z), box.zw - box.xy) * texel.xyxy;
    form = vec4(what & 255u, float(what >> 8 & 255u) / 255.0, what >> 16 & 1u, repeated == vec4(1, 1, 0, 0) ? 0 : 1);
#ifndef SHADOW
    world = p;
    // These cofactors turn the normal correctly even if the solid is stretched, mirrored or flat.
    vec3 a = cross(y, z), b = cross(z, x), c = cross(x, y);
    normal = a * turned.x + b * turned.y + c * turned.z;
    normal *= (dot(x, a) < 0.0 ? -1.0 : 1.0) / max(length(normal), 1e-20);
    tint = colour * paint;
    tint.rgb *= tint.a;
    vec4 s = sunView * vec4(p + normal * shadowTexel * 2.0, 1); // a little outside, or it would shade itself
    inShadow = s.xyz * 0.5 + 0.5;
#endif
}
)";

const char* const SolidFragment = R"(
precision highp float; precision highp int; precision mediump sampler2DArray; precision highp sampler2DShadow;
in vec2 part;
flat in vec4 texels; flat in vec4 form;
uniform sampler2DArray pictures;
uniform float cut; // where the picture is less opaque than this, the solid has holes; 0: no holes

vec4 Picture()
{
    vec2 at = form.w > 0.0 ? fract(part) : part;
    return textureGrad(pictures, vec3(texels.xy + at * texels.zw, form.x), dFdx(part) * texels.zw, dFdy(part) * texels.zw);
}

#ifdef SHADOW
void main()
{
#ifdef CUT
    if (Picture().a < cut)
        discard;
#endif
}
#else
in vec3 world; in vec3 normal; in vec4 tint; in vec3 inShadow;
uniform sampler2DShadow shadows;
uniform vec3 sun, sunColour, ambient, eye;
uniform vec2 haze;        // the distance at which it begins, and Sky::Thickness()
uniform float shadowStep; // from one texel of `shadows` to the next; 0: no shadows
out vec4 result;

float Lit()
{
    if (shadowStep == 0.0)
        return 1.0;
    vec3 s = vec3(inShadow.xy, min(inShadow.z, 1.0));
    float sum = 0.0;
    for (int i = 0; i < 4; ++i)
        sum += texture(shadows, s + vec3(float(i & 1) - 0.5, float(i >> 1) - 0.5, 0) * shadowStep);
    // Shadows fade out towards the edges of their picture, as there are none beyond it.
    vec3 off = abs(inShadow - 0.5);
    return mix(sum * 0.25, 1.0, smoothstep(0.44, 0.5, max(max(off.x, off.y), off.z)));
}

void main()
{
    vec4 picture = Picture();
    if (picture.a < cut)
        discard;
    if (cut == 0.0)
        picture += 1.0 - picture.a; // without holes, the picture lies on white
    vec4 c = tint * picture;
    if (form.z > 0.0) {
        vec3 n = normalize(gl_FrontFacing ? normal : -normal);
        float facing = dot(n, -sun), lit = facing > 0.0 ? Lit() : 0.0;
        vec3 light = ambient * (0.92 + 0.12 * n.y) + sunColour * max(facing, 0.0) * lit;
        // Sides in the shade would look dirty if they were only darker. So they get some extra light: white ones light
        // blue, as if from the sky, and coloured ones a deep shade of their own colour.
        vec3 hue = c.rgb / max(max(max(c.r, c.g), c.b), 0.01);
        float pale = smoothstep(0.3, 0.95, min(min(c.r, c.g), c.b) / max(c.a, 0.01));
        // This light is weaker where another solid throws its shadow, so that the shadow is easy to see.
        float away = max(1.0 - max(facing, 0.0) * (0.75 + 0.5 * lit), 0.0);
        light += ambient * mix(hue * hue * 0.22, vec3(0.33, 0.37, 0.42), pale) * away;
        float glint = max(dot(reflect(sun, n), normalize(eye - world)), 0.0);
        c.rgb = c.rgb * light + sunColour * (form.y * lit * c.a * pow(glint, 40.0));
    }
    if (haze.y > 0.0)
        c.rgb = mix(min(c.rgb, c.a), SkyAt(world - eye) * c.a, smoothstep(0.0, 1.0, (1.0 / gl_FragCoord.w - haze.x) * haze.y));
    result = c;
}
#endif
)";

}
