// The letters between players and the desk of customer support. Each device has a talk of its own.
#pragma once
#include "Subject.h"
#include "cloud/requests/SupportRecords.h"
#include "support/DeskLines.h"

namespace Letters {
inline constexpr auto table = "letters";
// Gifts and files are lists of their records, the save is a document; who reads one gets an answer
// at its time.
inline constexpr auto columns =
    "id TEXT PRIMARY KEY, device TEXT, user TEXT, sender TEXT, name TEXT, body TEXT, "
    "translated TEXT, context TEXT, sent INT, read INT, gifts TEXT, files TEXT, state TEXT, "
    "save TEXT, saved INT, meta TEXT, answered INT DEFAULT 0";

const DeskLines& Lines();

inline std::string homeCountry;  // of this machine: some languages differ from one to another

struct Letter {
    std::string sender, name, body, translated = {}, context = {};
    std::vector<UserSupportAttachmentDTO> gifts = {};
    std::vector<UserSupportFileAttachmentDTO> files = {};
    std::string save = {};  // an older state that the player may take
    std::int64_t saved = 0;
    Json meta = {};
};

// A text of the game in the player's language. Empty for those who read English, and for others'
// words.
std::string Translated(const Caller& player, const std::string& text);

// The player hears at that moment that the desk has written.
void Announce(const Caller& player, std::int64_t when);

// Gives its id. To what the player writes there will be an answer.
std::string Write(const Caller& player, Letter letter, std::int64_t sent);

// All of the player's, the oldest first, with what the desk has answered meanwhile.
std::vector<UserSupportMessageDTO> Read(const Caller& player);

// "2026-12-24T13:50:07Z" of seconds since 1970.
std::string Moment(std::int64_t seconds);
}  // namespace Letters
