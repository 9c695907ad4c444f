// Computes the remarks that made-up players make in teams, and the lives that they ask for and
// send, from who they are, when they play and what others in the team have done.
#pragma once
#include "Teams.h"

namespace TeamTalk {
struct Line {
    std::string id, member;  // the member who speaks, has joined or has left
    std::string text;        // made-up players write in the reader's language
    std::int64_t createdAt = 0;
    const char* trigger = nullptr;  // only for notes, such as "profile-added"
    std::int64_t number = 0;        // rises with each stored line
    bool isFirstOfDay = false;      // the player's first line on that day
};

// The last hundred lines, the oldest first. language is an index in TranslatedText.
std::vector<Line> LinesOf(Database& data, const std::string& team,
                          const std::vector<Teams::Member>& members, std::size_t language,
                          std::int64_t now);

// Recognises greetings in all languages of the game. Pass the text through NormalizeName first.
bool IsGreeting(std::string_view text);

int CountPlaying(const std::vector<Teams::Member>& members, std::int64_t now);

// What players can ask their team for. Stored as numbers, so add new kinds at the end.
enum class HelpKind { Lives, Boosters, Level };

struct LivesRequest {
    std::string id;
    Teams::Member asker;
    std::vector<std::string> helpers;  // made-up players
    std::int64_t createdAt = 0;
};
// Must match "Request Lives Count" in the section "Teams" of the configuration, because made-up
// players send this many lives, no matter how many a player has asked for.
inline constexpr int livesPerRequest = 5;
std::vector<LivesRequest> FindLivesRequests(const std::vector<Teams::Member>& members,
                                            std::int64_t now);

// Puts lives into the player's inbox: those that made-up players have sent since the player asked.
void DeliverLives(Database& data, const std::string& profile, std::int64_t now);
}  // namespace TeamTalk
