#include "solid_card.h"

namespace engine {

const char* const SolidVertex = R"(
precision highp float; precision highp int;
layout(location = 0) in vec3 at; layout(location = 1) in vec3 turned; layout(location = 2) in vec2 corner;
layout(location = 3) in vec4 paint;
layout(location = 4) in vec3 x; layout(location = 5) in vec3 y; layout(location = 6) in vec3 z; layout(location = 7) in vec3 t;
layout(location = 8) in vec4 colour; layout(location = 9) in vec4 box; layout(location = 10) in uint what;
layout(location = 11) in vec4 repeated;
uniform mat4 camera;
#ifndef SHADOW
uniform mat4 sunView;
uniform vec2 texel;
uniform float shadowTexel; // in the world
out vec3 world; out vec3 normal; out vec4 tint; out vec2 part; out vec3 inShadow;
flat out vec4 texels; flat out vec4 form; // layer, shine, lit, does the picture repeat?
#endif
void main()
{
    vec3 p = x * at.x + y * at.y + z * at.z + t;
    gl_Position = camera * vec4(p, 1);
#ifndef SHADOW
    world = p;
    vec3 a = cross(y, z), b = cross(z, x), c = cross(x, y); // cofactors: right for uneven, mirrored and flat scales
    normal = a * turned.x + b * turned.y + c * turned.z;
    normal *= (dot(x, a) < 0.0 ? -1.0 : 1.0) / max(length(normal), 1e-20);
    tint = colour * paint;
    tint.rgb *= tint.a;
    part = corner * repeated.xy + repeated.zw;
    texels = vec4(box.xy, box.zw - box.xy) * texel.xyxy;
    form = vec4(what & 255u, float(what >> 8 & 255u) / 255.0, what >> 16 & 1u, repeated == vec4(1, 1, 0, 0) ? 0 : 1);
    vec4 s = sunView * vec4(p + normal * shadowTexel * 2.0, 1); // else a side shades itself
    inShadow = s.xyz * 0.5 + 0.5;
#endif
}
)";

const char* const SolidFragment = R"(
precision highp float; precision highp int; precision mediump sampler2DArray; precision highp sampler2DShadow;
#ifdef SHADOW
void main() {}
#else
in vec3 world; in vec3 normal; in vec4 tint; in vec2 part; in vec3 inShadow;
flat in vec4 texels; flat in vec4 form;
uniform sampler2DArray pictures; uniform sampler2DShadow shadows;
uniform vec3 sun, sunColour, ambient, eye;
uniform float cut, shadowStep; // 0: no shadows
out vec4 result;

float Lit()
{
    if (shadowStep == 0.0)
        return 1.0;
    vec3 s = vec3(inShadow.xy, min(inShadow.z, 1.0));
    float sum = 0.0;
    for (int i = 0; i < 4; ++i)
        sum += texture(shadows, s + vec3(float(i & 1) - 0.5, float(i >> 1) - 0.5, 0) * shadowStep);
    return sum * 0.25;
}

void main()
{
    vec2 at = form.w > 0.0 ? fract(part) : part;
    vec4 picture = textureGrad(pictures, vec3(texels.xy + at * texels.zw, form.x), dFdx(part) * texels.zw, dFdy(part) * texels.zw);
    if (picture.a < cut)
        discard;
    if (cut == 0.0)
        picture += 1.0 - picture.a; // it lies on white
    vec4 c = tint * picture;
    if (form.z > 0.0) {
        vec3 n = normalize(gl_FrontFacing ? normal : -normal);
        float facing = dot(n, -sun), lit = facing > 0.0 ? Lit() : 0.0;
        vec3 light = ambient * (0.92 + 0.12 * n.y) + sunColour * max(facing, 0.0) * lit;
        float glint = max(dot(reflect(sun, n), normalize(eye - world)), 0.0);
        c.rgb = c.rgb * light + sunColour * (form.y * lit * c.a * pow(glint, 40.0));
    }
    result = c;
}
#endif
)";

}
