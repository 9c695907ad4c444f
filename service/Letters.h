// The letters between players and customer support. Each device has a conversation of its own.
#pragma once
#include "Subject.h"
#include "cloud/requests/SupportRecords.h"
#include "support/DeskReplies.h"

namespace Letters {
inline constexpr auto table = "letters";
// "gifts" and "files" are lists of records, "save" is a player's document. All are JSON.
inline constexpr auto columns =
    "id TEXT PRIMARY KEY, device TEXT, user TEXT, sender TEXT, name TEXT, body TEXT, "
    "translated TEXT, context TEXT, sent INT, read INT, gifts TEXT, files TEXT, state TEXT, "
    "save TEXT, saved INT, meta TEXT, answered INT DEFAULT 0";

const DeskReplies& Lines();

inline std::string homeCountry;  // this machine's, to tell European Portuguese from Brazilian

struct Letter {
    std::string sender, name, body, translated = {}, context = {};
    std::vector<UserSupportAttachmentDTO> gifts = {};
    std::vector<UserSupportFileAttachmentDTO> files = {};
    std::string save = {};  // an older save that the player can go back to, if any
    std::int64_t savedAt = 0;
    Json meta = {};
};

// Translates one of the game's texts into the player's language. Empty if the player gets the
// English text, or if the game has no such text.
std::string Translate(const Caller& player, const std::string& text);

// At the given time, notifies the player that customer support has written. Replaces a notice that
// hasn't been sent yet.
void ScheduleNotice(const Caller& player, std::int64_t when);

// Returns the letter's id. Letters from players get an automatic answer, unless a person answers
// first.
std::string Write(const Caller& player, Letter letter, std::int64_t sent);

// Adds the answers that are due, then returns the whole conversation, the oldest letter first.
std::vector<UserSupportMessageDTO> Read(const Caller& player);

// Formats seconds since 1970 as "2026-12-24T13:50:07Z".
std::string Timestamp(std::int64_t seconds);
}  // namespace Letters
