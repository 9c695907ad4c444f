// Writes films as MP4 files. The same pictures and sound give the same bytes.
#pragma once
#include <memory>
#include <span>
#include <string>

struct Bitmap;

class Mp4Writer {
public:
    // The sound has two channels at this rate; 0: no sound. Throws an error if the libraries refuse
    // the format.
    Mp4Writer(int width, int height, int picturesPerSecond, int soundRate);
    ~Mp4Writer();

    void Add(const Bitmap& picture);
    void AddSound(std::span<const float> samples);  // interleaved stereo, all at once
    std::string Finish();                           // the bytes of the file

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
