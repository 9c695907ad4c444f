// What people of the town say in teams, and the lives that they ask for and send. All of it follows
// from who they are, when they play and what players have written, so it's the same a day later.
#pragma once
#include "Teams.h"

namespace TeamTalk {
struct Line {
    std::string id, member;  // who says it, or has come or gone
    std::string text;        // in the reader's language
    std::int64_t made = 0;
    const char* trigger = nullptr;  // of a note: "profile-added"
    std::int64_t number = 0;        // counts on with each that is stored
    bool opensDay = false;          // the first that this player has written on its day
};

// The last hundred, the oldest first. The language is its column in what they say.
std::vector<Line> LinesOf(Database& data, const std::string& team,
                          const std::vector<Teams::Member>& members, std::size_t language,
                          std::int64_t now);

// In any language of the game. The text comes as AsRead gives it.
bool IsGreeting(std::string_view text);

int CountPlaying(const std::vector<Teams::Member>& members, std::int64_t now);

struct Asking {
    std::string id;
    Teams::Member asker;
    std::vector<std::string> helpers;  // people of the town
    std::int64_t made = 0;
};
inline constexpr int livesAskedFor = 5;
std::vector<Asking> AskingForLives(const std::vector<Teams::Member>& members, std::int64_t now);

// Brings what people have sent to the player's own request since then.
void DeliverLives(Database& data, const std::string& profile, std::int64_t now);
}  // namespace TeamTalk
