#include "frame_strip.h"

#include "foundation/files/file_system.h"
#include "foundation/text/format.h"

#include <algorithm>
#include <utility>

constexpr int maxPixels = 1 << 26;  // of the whole picture; few programs open larger ones

// The frames may differ in size, because the window may have been resized in between.
static Bitmap SideBySide(const std::vector<Bitmap>& frames) {
    int width = 0, height = 0;
    for (const Bitmap& frame : frames) {
        width += frame.width;
        height = std::max(height, frame.height);
    }
    Bitmap strip(width, height);
    int left = 0;
    for (const Bitmap& frame : frames) {
        for (int y = 0; y < frame.height; ++y)
            std::copy_n(&frame.pixels[std::size_t(y) * std::size_t(frame.width)], frame.width,
                        &strip.At(left, y));
        left += frame.width;
    }
    return strip;
}

std::string FrameStrip::Start(std::string file, int count, int every, Vector2 frameSize) {
    if (IsRunning()) return Format("\"{0}\" isn't finished yet", file_);
    const int most = std::max(1, int(maxPixels / (frameSize.x * frameSize.y)));
    if (count < 1 || count > most)
        return Format("With frames of this size, the count must be from 1 to {0}, not {1}", most,
                      count);
    *this = {};
    file_ = std::move(file);
    count_ = count;
    interval_ = every;
    return "";
}

bool FrameStrip::IsFrameDue() {
    if (file_.empty() || --wait_ > 0) return false;
    wait_ = interval_;
    return true;
}

std::string FrameStrip::Add(Bitmap frame) {
    frames_.push_back(std::move(frame));
    return int(frames_.size()) < count_ ? "" : End();
}

std::string FrameStrip::End() {
    const FrameStrip film = std::exchange(*this, {});
    if (film.frames_.empty()) return "";
    const auto written = FileSystem::WriteAllBytes(film.file_, WritePng(SideBySide(film.frames_)));
    return written ? "" : written.error();
}
