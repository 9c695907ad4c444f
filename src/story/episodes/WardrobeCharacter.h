// The person whom an episode lets the player dress: whoever plays first in its scene for the
// wardrobe.
#pragma once
#include <optional>
#include <string>

struct Episode;
struct ICutsceneInfoDatabaseFactory;

std::optional<std::string> FindWardrobeCharacter(
    const Episode& episode, const ICutsceneInfoDatabaseFactory& cutsceneInfoDatabaseFactory);
