// Lights a surface by sun, sky and lamps, with a pale rim. Leaves (leaf = 1) take soft light that wraps around the crown, and
// let light through from behind.

vec3 shade(vec3 base, vec3 place, vec3 normal, float leaf, out vec3 light)
{
    vec3 toEye = normalize(eye - place);
    float facing = dot(normal, sunDirection);
    float direct = mix(max(facing, 0.0), clamp(facing * 0.62 + 0.38, 0.0, 1.0), leaf * 0.8);
    float lit = sunReaches(place, normal);
    light = mix(groundLight, skyLight, normal.y * 0.5 + 0.5) + sunLight * direct * lit;
    light += sunLight * leaf * lit * pow(max(dot(-toEye, sunDirection), 0.0), 4.0) * 0.9 * vec3(1.0, 1.0, 0.55);
    light += lampsAt(place, normal);
#ifdef PLAIN
    return base * light;
#else
    float rim = pow(1.0 - clamp(dot(normal, toEye), 0.0, 1.0), 3.0);
    return base * light + rim * skyLight * base * 0.55;
#endif
}

// In the spirit world only red keeps its colour.
vec3 keepRed(vec3 shown, vec3 base, vec3 light, float allowed)
{
    float red = clamp((base.r - 2.2 * max(base.g, base.b)) * 4.0, 0.0, 1.0) * allowed * spirit;
    return mix(shown, vec3(1.15, 0.10, 0.07) * (0.30 + dot(light, vec3(0.33)) * 0.8), red);
}
