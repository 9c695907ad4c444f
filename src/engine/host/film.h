// Some frames after each other, side by side in one picture: to look at what moves.
#pragma once
#include "engine/images/bitmap.h"

class Film {
public:
    void Start(std::string file, int count, int every);
    bool IsRunning() const { return !file_.empty(); }
    bool WantsFrame();  // once a frame
    // Both say what went wrong, or nothing.
    std::string Add(const Bitmap& frame);
    std::string End();  // writes what there is

private:
    std::string file_;  // empty: nothing is filmed
    int count_ = 0, every_ = 1, wait_ = 0, frames_ = 0;
    Bitmap strip_;
};
