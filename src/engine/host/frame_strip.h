// Puts several frames side by side in one picture, to check how things move.
#pragma once
#include "engine/images/bitmap.h"
#include "foundation/values/vector.h"

#include <string>
#include <vector>

class FrameStrip {
public:
    // All three return what went wrong, or an empty string.
    std::string Start(std::string file, int count, int every, Vector2 frameSize);
    std::string Add(Bitmap frame);
    std::string End();  // writes the frames so far

    bool IsRunning() const { return !file_.empty(); }
    bool IsFrameDue();  // call this once a frame

private:
    std::string file_;  // empty: nothing is filmed
    int count_ = 0, interval_ = 1, wait_ = 0;
    std::vector<Bitmap> frames_;
};
