// Keeps messages to players until their game has received them.
#include "service/Messages.h"

#include "cloud/requests/Endpoints.h"
#include "cloud/requests/OutreachRecords.h"
#include "foundation/random/guid.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "service/Page.h"

namespace {
constexpr std::int64_t secondsOfMessage = 30 * 86400;  // in case a device never comes back

Json StoredTable(const std::string& text) {
    const auto parsed = JsonText::Parse(text);
    return parsed ? parsed->Top().Tree() : Json();
}

void UpdateReceiver(const Caller& caller, const PushMessagesGetParameters& asked) {
    caller.data.Execute("INSERT OR IGNORE INTO receivers VALUES (?, '', '', '')", caller.device);
    caller.data.Execute("UPDATE receivers SET player = ?, token = ? WHERE device = ?",
                        asked.PlayerId.value_or(""), asked.Token.value_or(""), caller.device);
    if (asked.Tags.Is() == Json::Kind::Table)
        caller.data.Execute("UPDATE receivers SET tags = ? WHERE device = ?",
                            JsonSerializer::Encode(asked.Tags), caller.device);
}

// Messages are kept until the game confirms that it has received them.
Reply<PushMessagesGetResult> DeliverMessages(const Caller& caller,
                                             const PushMessagesGetParameters& asked) {
    UpdateReceiver(caller, asked);
    for (const std::string& id : asked.Received.value_or(std::vector<std::string>()))
        caller.data.Execute("DELETE FROM messages WHERE id = ? AND device = ?", id, caller.device);
    PushMessagesGetResult result;
    for (const Row& row : caller.data.Query("SELECT id, title, body, link, more FROM messages "
                                            "WHERE device = ? AND sent <= ? ORDER BY sent, rowid",
                                            caller.device, caller.now))
        result.Messages.push_back({row[0].Text(), row[1].Text(), row[2].Text(), row[3].Text(),
                                   StoredTable(row[4].Text())});
    result.Tags = StoredTable(
        caller.data.Query("SELECT tags FROM receivers WHERE device = ?", caller.device)[0][0]
            .Text());
    return result;
}

// If somebody else has signed in on a device since, its messages are for them, so they stay.
void ForgetMessages(Database& data, const Subject::DeletedAccount& leaver) {
    for (const Subject::DeletedAccount::Device& device : leaver.devices)
        for (const char* const table : {"messages", "receivers"})
            data.Execute(Format("DELETE FROM {0} WHERE device = ? AND device NOT IN "
                                "(SELECT id FROM devices WHERE user NOT IN ('', ?))",
                                table),
                         device.id, leaver.user);
}

void ShowMessages(Page& page, Database& data) {
    page.Title("Messages to players");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : data.Query(
             "SELECT d.install, r.player <> '', (SELECT count(*) FROM messages WHERE device = "
             "d.id) FROM receivers r JOIN devices d ON d.id = r.device"))
        rows.push_back({row[0].Text().substr(0, 8), row[1].Integer() ? "yes" : "no",
                        std::to_string(row[2].Integer())});
    if (!rows.empty()) page.Table({"device", "allows notifications", "waiting"}, rows);
    page.Action("Push");
}
}  // namespace

void SchedulePush(Database& data, const std::string& device, const PushMessageDTO& message,
                  std::int64_t when) {
    data.Execute("DELETE FROM messages WHERE sent < ?", when - secondsOfMessage);
    data.Execute("INSERT INTO messages VALUES (?, ?, ?, ?, ?, ?, ?)", NewGuid(), device,
                 message.Title, message.Body, message.LaunchUrl,
                 JsonSerializer::Encode(message.AdditionalData), when);
}

void CancelPushes(Database& data, const std::string& device, const std::string& event,
                  std::int64_t now) {
    data.Execute(
        "DELETE FROM messages WHERE device = ? AND sent > ? AND json_extract(more, '$.event') "
        "= ?",
        device, now, event);
}

void AddMessages(Subject& subject) {
    subject.CreateTable(
        "messages",
        "id TEXT PRIMARY KEY, device TEXT, title TEXT, body TEXT, link TEXT, more TEXT, "
        "sent INT");
    subject.CreateTable("receivers", "device TEXT PRIMARY KEY, player TEXT, token TEXT, tags TEXT");
    subject.AddEndpoint(Endpoints::PushMessagesGet, DeliverMessages);
    subject.OnUserDeleted(ForgetMessages);
    subject.Action("Push", "Sends the player a message, which arrives within half a minute",
                   {{"title"}, {"text"}},
                   [](const Caller& player, std::string title, RestOfLine text) -> Outcome {
                       if (title.empty() || text.text.empty())
                           return std::unexpected("A message needs a title and a text");
                       SchedulePush(player.data, player.device, {.Title = title, .Body = text.text},
                                    player.now);
                       return "";
                   });
    subject.ShowOnPage(ShowMessages);
}
