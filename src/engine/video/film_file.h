// A film on disk, decoded picture by picture. In the game, only film_file.cpp uses FFmpeg.
#pragma once
#include "engine/sound/clip.h"

#include <optional>

struct Bitmap;

class FilmFile {
public:
    // Reads the head of the file. The error says what is wrong with it.
    static std::expected<FilmFile, std::string> Open(const std::string& path);
    FilmFile(FilmFile&&) noexcept;
    ~FilmFile();

    int Width() const;
    int Height() const;
    double Length() const;         // seconds
    double PictureLength() const;  // seconds for each picture

    // Reads the next picture and returns its time in seconds; nothing at the end. A picture before
    // "from" is skipped, which is faster, and only its time is returned.
    std::expected<std::optional<double>, std::string> Read(Bitmap& picture, double from);

private:
    struct Parts;
    explicit FilmFile(std::unique_ptr<Parts> parts);
    std::unique_ptr<Parts> parts_;
};

// The sound of a film, always with two channels at this rate. It is empty if the film has none.
inline constexpr int filmSoundRate = 44100;
OpenedSound OpenSoundOfFilm(const std::string& path);
