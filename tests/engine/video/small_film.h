// A film of one second for tests. Halfway through, it turns from black to white, and a tone begins.
#pragma once
#include "engine/images/bitmap.h"
#include "tools/videos/mp4_writer.h"

#include <cmath>
#include <vector>

inline std::string SmallFilm() {
    constexpr int rate = 44100, pictures = 20;
    Mp4Writer writer(32, 48, pictures, rate);
    std::vector<float> sound(2 * rate);
    for (std::size_t i = sound.size() / 2; i < sound.size(); ++i)
        sound[i] = 0.5f * std::sin(float(i / 2) * 0.06f);
    writer.AddSound(sound);
    for (int i = 0; i < pictures; ++i)
        writer.Add(Bitmap(32, 48, i < pictures / 2 ? 0xFF000000 : 0xFFFFFFFF));
    return writer.Finish();
}
