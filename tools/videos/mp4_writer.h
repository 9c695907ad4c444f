// Writes films as MP4 files. The same pictures and sound give the same bytes.
#pragma once
#include <memory>
#include <span>
#include <string>

struct Bitmap;

class Mp4Writer {
public:
    // The sound has two channels at this rate; with 0 there is none. Throws what the libraries
    // refuse.
    Mp4Writer(int width, int height, int picturesPerSecond, int soundRate);
    ~Mp4Writer();

    void Add(const Bitmap& picture);
    void AddSound(std::span<const float> samples);  // of both channels by turns; all at once
    std::string Finish();                           // the bytes of the file

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
