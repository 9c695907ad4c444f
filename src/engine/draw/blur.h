// Softens a picture: across on its way aside, down on its way back. The offset is how far it looks
// from one pixel to the next that counts.
#pragma once

class Target;
class Texture;

void BlurPicture(const Texture& from, const Target& aside, const Target& to, float offset);
