// A film on the disk, decoded picture by picture. All that knows of FFmpeg is film_file.cpp.
#pragma once
#include "engine/sound/clip.h"

#include <optional>

struct Bitmap;

class FilmFile {
public:
    // Reads its head. The error is what is wrong with the file.
    static std::expected<FilmFile, std::string> Open(const std::string& path);
    FilmFile(FilmFile&&) noexcept;
    ~FilmFile();

    int Width() const;
    int Height() const;
    double Length() const;         // seconds
    double PictureLength() const;  // of each picture

    // The second at which the next picture is shown; none at the end. One before "from" only tells
    // its time, which is cheaper.
    std::expected<std::optional<double>, std::string> Read(Bitmap& picture, double from);

private:
    struct Parts;
    explicit FilmFile(std::unique_ptr<Parts> parts);
    std::unique_ptr<Parts> parts_;
};

// What is heard of a film: always two channels at this rate, and nothing where it has no sound.
inline constexpr int filmSoundRate = 44100;
OpenedSound OpenSoundOfFilm(const std::string& path);
