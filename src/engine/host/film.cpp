#include "film.h"

#include "foundation/files/file_system.h"

#include <algorithm>
#include <utility>

void Film::Start(std::string file, int count, int every) {
    *this = {};
    file_ = std::move(file);
    count_ = count;
    every_ = every;
}

bool Film::WantsFrame() {
    if (file_.empty() || --wait_ > 0) return false;
    wait_ = every_;
    return true;
}

std::string Film::Add(const Bitmap& frame) {
    if (!frames_) strip_ = Bitmap(frame.width * count_, frame.height);
    for (int y = 0; y < std::min(frame.height, strip_.height); ++y)
        for (int x = 0; x < frame.width && frames_ * frame.width + x < strip_.width; ++x)
            strip_.At(frames_ * frame.width + x, y) = frame.At(x, y);
    return ++frames_ < count_ ? "" : End();
}

std::string Film::End() {
    const std::string file = std::exchange(file_, "");
    if (file.empty() || !frames_) return "";
    const auto written = FileSystem::WriteAllBytes(file, WritePng(strip_));
    return written ? "" : written.error();
}
