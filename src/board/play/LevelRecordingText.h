// Recordings as text: "CLR:", then their compressed JSON in Base64.
#pragma once
#include "LevelRecording.h"

class PieceDefinitions;

struct LevelRecordingCompressor {
    static constexpr std::string_view compressedRecordingTag = "CLR:";

    static bool IsCompressedLevelRecordingData(std::string_view data) {
        return data.starts_with(compressedRecordingTag);
    }

    static std::string Compress(std::string_view levelRecordingJson);

    // The text may be in double quotes. An error continues a sentence that begins with the file's
    // name: "isn't a recording".
    static std::expected<std::string, std::string> DeCompress(std::string_view data);
};

struct LevelRecordingParser {
    static std::string ToText(const LevelRecording& recording);  // compressed

    // Also accepts plain JSON. Checks that the recording can be played, because it may come from
    // anywhere.
    static std::expected<LevelRecording, std::string> TryParseRecording(
        std::string_view recordingData, const PieceDefinitions& definitions);
};
