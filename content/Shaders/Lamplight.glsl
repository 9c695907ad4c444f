// Makes everything that lamps shine on warmer, most of all where it's dark.
vec4 Shade(vec4 c) {
    float dark = 1.0 - dot(c.rgb, vec3(0.3, 0.6, 0.1)) / max(c.a, 0.01);
    return vec4(min(c.rgb * mix(vec3(1.0), vec3(1.35, 1.1, 0.7), dark), vec3(c.a)), c.a);
}
