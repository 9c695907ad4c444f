// Blurs a picture: horizontally into "aside", and from there vertically into "to". The offset is
// the distance between the pixels that are averaged.
#pragma once

class Target;
class Texture;

void BlurPicture(const Texture& from, const Target& aside, const Target& to, float offset);
