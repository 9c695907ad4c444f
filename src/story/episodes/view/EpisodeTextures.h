// The ids of an episode's pictures in content/Textures.
#pragma once
#include <string>

// Builds a picture's id by adding a fixed ending to the episode's id: "park" gives "park_Info" or
// "park_TabButton". Nothing here checks that the picture exists.
struct EpisodeTextureDatabase {
    static constexpr const char* UsageContext = "EpisodeTextures";

    static std::string GetInfoTexture(const std::string& id) { return id + "_Info"; }
    static std::string GetTabButtonTexture(const std::string& id) { return id + "_TabButton"; }
    static std::string GetSignatureTexture(const std::string& id) { return id + "_Signature"; }
    static std::string GetLineupTexture(const std::string& id) { return id + "_Lineup"; }
};
