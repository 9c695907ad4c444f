/*
 * Names each spoken line by a hash of its voice, text and version, and makes its sound by playing
 * a murmur and packing the samples.
 */
#include "speech.h"

#include "foundation/text/format.h"
#include "mpeg_writer.h"
#include "murmur.h"
#include "story/media/speech/TextHasher.h"

#include <stdexcept>

std::map<std::string, SpeechLine> LinesByFileName(const SpeechLines& lines) {
    std::map<std::string, SpeechLine> named;
    for (const SpeechLine& line : lines.lines) {
        const std::string name = TextHasher().GetHash(line.voice, line.text, line.version);
        // If the name is taken, emplace keeps the earlier line and returns it, so the message can
        // quote both.
        if (const auto [other, isNew] = named.emplace(name, line); !isNew)
            throw std::runtime_error(Format(
                "\"{0}\" of {1} and \"{2}\" of {3} have the same name: change the version of one",
                other->second.text, other->second.voice, line.text, line.voice));
    }
    return named;
}

std::string MakeSpeech(const SpeechLine& line) {
    return WriteMpeg(Murmur(line.voice, line.text).Play(), SoundRecipe::rate);
}
