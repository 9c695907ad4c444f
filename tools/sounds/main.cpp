// Makes a sound or a song from its recipe:
//
//   sounds RECIPE.json OUTPUT.ogg
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/errors.h"
#include "recipe.h"
#include "song.h"
#include "vorbis_writer.h"

#include <cstdio>
#include <exception>
#include <stdexcept>

namespace {
// Works for any recipe with members, a peak and a Play method. Only the first problem is reported.
template <class Recipe> std::vector<float> Play(const JsonText& json) {
    Recipe recipe;
    std::vector<std::string> problems;
    json.Top().Read(memberType<Recipe>, &recipe, problems);
    if (!problems.empty()) throw std::runtime_error(problems.front());
    // Written as a negation so that NaN is refused too.
    if (!(recipe.peak > 0 && recipe.peak <= 0.8f))
        throw std::runtime_error("\"peak\" must be between 0 and 0.8");
    std::vector<float> sound = recipe.Play();
    // Only a sound without samples is caught here, such as one without layers; samples that are
    // all 0 pass.
    if (sound.empty()) throw std::runtime_error("the sound would be silent");
    return sound;
}

std::string Make(const std::string& text) {
    // The key "phrases" alone decides the kind of recipe: songs become stereo, other sounds mono.
    const JsonText json = ValueOrThrow(JsonText::Parse(text, JsonText::Content));
    if (json.Top().Find("phrases"))  // a song
        return WriteVorbis(Play<SongRecipe>(json), 2, songRate, 0.3f);
    return WriteVorbis(Play<SoundRecipe>(json), 1, SoundRecipe::rate, 0.5f);
}
}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("Usage: sounds RECIPE.json OUTPUT.ogg\n", stderr);
        return 2;
    }
    try {
        const std::string text = ValueOrThrow(FileSystem::ReadAllText(arguments[1]));
        // Make runs before anything is written, so a faulty recipe leaves an existing output file
        // as it was.
        ValueOrThrow(FileSystem::WriteAllBytes(arguments[2], Make(text)));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", arguments[1], error.what());
        return 1;
    }
}
