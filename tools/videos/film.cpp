/*
 * Makes an MP4 film from a folder, where film.json describes the pictures and music.json the
 * sound. ReadRecord turns either file into a record, or throws an error that names it. MakeFilm
 * gives the writer the whole sound first, then the pictures, which are painted on several threads
 * but added in order.
 */
#include "film.h"

#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/errors.h"
#include "mp4_writer.h"
#include "tools/sounds/song.h"

#include <algorithm>
#include <cmath>
#include <future>
#include <stdexcept>

const std::string filmToolVersion = FILMING;

namespace {
template <class T> T ReadRecord(const std::string& file) {
    const std::string text = ValueOrThrow(FileSystem::ReadAllText(file));
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) throw std::runtime_error(file + ", " + document.error());
    T record;
    std::vector<std::string> problems;
    document->Top().Read(memberType<T>, &record, problems);
    if (!problems.empty()) throw std::runtime_error(file + ", " + problems.front());
    return record;
}

// Expects a path with a slash: "content/Videos/feast/film.json" gives "content/Videos/feast".
std::string FolderOf(const std::string& file) { return file.substr(0, file.rfind('/')); }

// Returns the film's music, cut to the film's length and faded in and out.
std::vector<float> MakeSound(const std::string& recipe, float length) {
    constexpr float rise = 0.3f, fall = 1.2f;
    std::vector<float> sound = ReadRecord<SongRecipe>(recipe).Play();
    const auto frames = std::size_t(length * songRate);
    // Two samples for each frame. Longer music is cut, shorter music is followed by silence.
    sound.resize(2 * frames);
    for (std::size_t i = 0; i < sound.size(); ++i) {
        const float time = float(i / 2) / songRate;
        // Both samples of a frame get the same time. In a film of 10 seconds, the factor is 0.5 at
        // 0.15 and again at 9.4 seconds.
        sound[i] *= std::clamp(std::min(time / rise, (length - time) / fall), 0.f, 1.f);
    }
    return sound;
}

void AddPictures(const FilmPainter& painter, Mp4Writer& writer) {
    const int perSecond = painter.Film().picturesPerSecond;
    // Rounds, because the product of floats may fall just short of a whole number.
    const int count = int(std::lround(painter.Film().length * float(perSecond)));
    // Limits how many threads run, and how many finished pictures wait in memory, at the same
    // time.
    constexpr int together = 8;
    for (int first = 0; first < count; first += together) {
        std::vector<std::future<Bitmap>> pictures;
        for (int i = first; i < std::min(first + together, count); ++i)
            pictures.push_back(std::async(std::launch::async, [&painter, i, perSecond] {
                // Computed from the index, so that rounding errors don't add up over the film.
                return painter.Paint(float(i) / float(perSecond));
            }));
        // Waits for the pictures in their order, whichever is done first. An error from a thread
        // is thrown again here.
        for (auto& picture : pictures) writer.Add(picture.get());
    }
}
}  // namespace

FilmPainter ReadFilm(const std::string& file) {
    return FilmPainter(ReadRecord<FilmSource>(file), FolderOf(file));
}

std::string MakeFilm(const std::string& file) {
    const FilmPainter painter = ReadFilm(file);
    const FilmSource& film = painter.Film();
    const std::vector<float> sound = MakeSound(FolderOf(file) + "/music.json", film.length);
    Mp4Writer writer(int(film.size.x), int(film.size.y), film.picturesPerSecond, songRate);
    writer.AddSound(sound);
    AddPictures(painter, writer);
    return writer.Finish();
}
