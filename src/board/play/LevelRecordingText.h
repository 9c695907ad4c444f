// Recordings as text: "CLR:", then their JSON, compressed, in Base64.
#pragma once
#include "LevelRecording.h"

class PieceDefinitions;

struct LevelRecordingCompressor {
    static constexpr std::string_view compressedRecordingTag = "CLR:";

    static bool IsCompressedLevelRecordingData(std::string_view data) {
        return data.starts_with(compressedRecordingTag);
    }

    static std::string Compress(std::string_view levelRecordingJson);

    // The text may stand in double quotes. The error says what is wrong with it.
    static std::expected<std::string, std::string> DeCompress(std::string_view data);
};

struct LevelRecordingParser {
    static std::string ToText(const LevelRecording& recording);  // compressed

    // Takes plain JSON too. What it gives can be played: recordings come from outside.
    static std::expected<LevelRecording, std::string> TryParseRecording(
        std::string_view recordingData, const PieceDefinitions& definitions);
};
