// Customer support: takes players' letters and answers them. People can answer as well, by command
// or on the page.
#include "cloud/requests/Endpoints.h"
#include "engine/host/facts.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "foundation/time/date_helper.h"
#include "service/Catalogue.h"
#include "service/Letters.h"
#include "service/OlderSaves.h"
#include "service/Page.h"

#include <algorithm>

namespace {
constexpr std::size_t longestLetter = 50'000, shownLetters = 30;
constexpr const char *deskSender = "support", *personAtDesk = "The harbour office";

// ---------------------------------------------------------------- letters
// Stores the text exactly as sent. If an answer is lost, the game looks for the same text in the
// conversation (SentText.h), and would otherwise let the player send it twice.
Reply<UserSupportConversationsSubmitResult> SubmitLetter(
    const Caller& caller, const UserSupportConversationsSubmitParameters& asked) {
    const UserSupportMessageCreateDTO& sent = asked.Message;
    if (!sent.Body) return Refusal{ReturnCode::InvalidOrMissingDataInBody, "No letter"};
    if (sent.Body->size() > longestLetter)
        return Refusal{ReturnCode::ValidationError,
                       Format("A message can have at most {0} bytes", longestLetter)};
    const std::string id = Letters::Write(caller,
                                          {.sender = "user",
                                           .name = sent.SenderName.value_or(""),
                                           .body = *sent.Body,
                                           .context = sent.Context.value_or(""),
                                           .files = sent.FileAttachments,
                                           .meta = sent.Meta},
                                          caller.now);
    return UserSupportConversationsSubmitResult{id, caller.device};
}

Reply<UserSupportMessagesResult> ListLetters(const Caller& caller, const NullParameters&) {
    return UserSupportMessagesResult{Letters::Read(caller)};
}

Reply<UserSupportConversationCheckUnreadResult> ListUnread(const Caller& caller,
                                                           const NullParameters&) {
    UserSupportConversationCheckUnreadResult result;
    result.Messages.emplace();
    for (UserSupportMessageDTO& letter : Letters::Read(caller))
        if (!letter.Read) result.Messages->push_back({std::move(letter), {}});
    result.Unread = int(result.Messages->size());
    return result;
}

Reply<NullResult> MarkAsRead(const Caller& caller,
                             const UserSupportConversationsSetConversationsReadParameters& asked) {
    if (asked.Read)
        caller.data.Execute("UPDATE letters SET read = 1 WHERE device = ?", caller.device);
    return NullResult();
}

// ---------------------------------------------------------------- gifts
// A device gets the same answer each time, because the first one may have been lost.
Reply<UserSupportConversationsClaimAttachmentsResult> ClaimLetterGifts(
    const Caller& caller, const UserSupportConversationsClaimAttachmentsParameters& asked) {
    const auto found = caller.data.Query("SELECT gifts FROM letters WHERE id = ? AND device = ?",
                                         asked.MessageId.value_or(""), caller.device);
    if (found.empty()) return Refusal{ReturnCode::NotFound, "There is no such letter"};
    using Gifts = std::vector<UserSupportAttachmentDTO>;
    Gifts gifts = JsonSerializer::Decode<Gifts>(found[0][0].Text()).value_or(Gifts()), given;
    const auto names = asked.AttachmentNames.value_or(std::vector<std::string>());
    for (UserSupportAttachmentDTO& gift : gifts) {
        if (!std::ranges::count(names, gift.Name)) continue;
        gift.Claimed = true;
        given.push_back(gift);
    }
    caller.data.Execute("UPDATE letters SET gifts = ? WHERE id = ?", JsonSerializer::Encode(gifts),
                        *asked.MessageId);
    return UserSupportConversationsClaimAttachmentsResult{std::move(given)};
}

// Only gives what hasn't been claimed yet. To ask again, games use the request for a single letter.
Reply<UserSupportConversationsClaimAllAttachmentsResult> ClaimAllLetterGifts(
    const Caller& caller, const NullParameters&) {
    UserSupportConversationsClaimAllAttachmentsResult result;
    result.ClaimedAttachments.emplace();
    for (const UserSupportMessageDTO& letter : Letters::Read(caller)) {
        std::vector<std::string> names;
        for (const UserSupportAttachmentDTO& gift : letter.Attachments)
            if (!gift.Claimed) names.push_back(gift.Name);
        if (names.empty()) continue;
        const auto given = ClaimLetterGifts(caller, {letter.Id, std::move(names)});
        result.ClaimedAttachments->insert(result.ClaimedAttachments->end(),
                                          given.result.ClaimedAttachments->begin(),
                                          given.result.ClaimedAttachments->end());
    }
    return result;
}

// ---------------------------------------------------------------- older saves
Reply<NullResult> SetSaveState(const Caller& caller, const UserSupportBackupParameters& asked,
                               const char* state) {
    if (!caller.data.Execute(
            "UPDATE letters SET state = ? WHERE id = ? AND device = ? AND state <> ''", state,
            asked.MessageId.value_or(""), caller.device))
        return Refusal{ReturnCode::NotFound, "There is no such letter with a save"};
    return NullResult();
}

// ---------------------------------------------------------------- answers by people
Outcome SendLetter(const Caller& player, Letters::Letter letter) {
    letter.sender = deskSender;
    letter.name = personAtDesk;
    letter.translated = Letters::Translate(player, letter.body);
    Letters::Write(player, std::move(letter), player.now);
    Letters::ScheduleNotice(player, player.now);
    return "";
}

Outcome SendGifts(const Caller& player, const std::string& items, Letters::Letter letter) {
    const ParsedItems written = Catalogue::ReadGifts(items);
    if (!written) return std::unexpected(written.error());
    for (const GameItemAmount& item : *written)
        letter.gifts.push_back({ToText(item.id), item.amount, false});
    return SendLetter(player, std::move(letter));
}

// wanted is empty for the newest save, a time as the page lists them, or a document.
Outcome OfferSave(const Caller& player, const std::string& wanted) {
    Letters::Letter letter{.sender = {}, .name = {}, .body = Letters::Lines().Save};
    if (wanted.starts_with('{')) {
        letter.save = wanted;
        letter.savedAt = player.now;
        return SendLetter(player, std::move(letter));
    }
    std::optional<OlderSaves::Save> save;
    if (wanted.empty()) {
        save = OlderSaves::FindNewest(player, player.now + 1);
        if (!save) return std::unexpected("There is no save of this player yet");
    } else {
        const auto all = OlderSaves::All(player.data);
        const auto found = std::ranges::find(
            all, wanted, [](const auto& one) { return Letters::Timestamp(one.savedAt); });
        if (found != all.end()) save = OlderSaves::FindByTime(player, found->savedAt);
        if (!save) return std::unexpected("This is neither the time of a save nor a JSON document");
    }
    letter.save = save->document;
    letter.savedAt = save->savedAt;
    return SendLetter(player, std::move(letter));
}

std::string OnOneLine(std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return text;
}

Outcome PrintDesk(const Caller& player) {
    std::string lines;
    for (const UserSupportMessageDTO& letter : Letters::Read(player)) {
        lines += Format("{0}message {1} {2} {3} {4}", lines.empty() ? "" : "\n", letter.Sender,
                        letter.Context.empty() ? "-" : letter.Context,
                        letter.FileAttachments.size(), OnOneLine(letter.Body));
        if (letter.Backup) lines += "\nbackup " + letter.Backup->State;
    }
    return lines;
}

// ---------------------------------------------------------------- the page
std::string DescribeAttachments(const UserSupportMessageDTO& letter) {
    std::string all;
    for (const UserSupportAttachmentDTO& gift : letter.Attachments)
        all += Format("{0} {1}{2}. ", gift.Amount, gift.Name, gift.Claimed ? " (taken)" : "");
    if (letter.Backup)
        all += Format("A save from {0}, {1}. ", letter.Backup->LastModified, letter.Backup->State);
    return all;
}

void ShowConversation(Page& page, const Caller& player) {
    std::vector<std::vector<std::string>> rows;
    std::vector<std::string> pictures;
    const auto letters = Letters::Read(player);
    for (std::size_t i = letters.size() - std::min(letters.size(), shownLetters);
         i < letters.size(); ++i) {
        const UserSupportMessageDTO& letter = letters[i];
        const auto meta = player.data.Query("SELECT meta FROM letters WHERE id = ?", letter.Id);
        rows.push_back({letter.CreatedAt, letter.SenderName, letter.Body,
                        DescribeAttachments(letter),
                        letter.Sender == deskSender ? "" : meta[0][0].Text()});
        for (const auto& file : letter.FileAttachments) pictures.push_back(file.Url);
    }
    page.Table({"when", "who", "letter", "attachments", "about the game"}, rows);
    for (const std::string& picture : pictures) page.Picture(picture);
}

void ShowDesk(Page& page, Database& data) {
    page.Title("Customer support");
    const Json noBody;
    const auto now = DateHelper::UnixNow();
    const auto talks = data.Query(
        "SELECT device, install FROM letters JOIN devices ON devices.id = device GROUP BY device "
        "ORDER BY max(sent) DESC");
    if (talks.empty()) page.Text("No letters yet.");
    for (const Row& row : talks) {
        // The forms below show the same short id.
        page.Text("Conversation with " + row[1].Text().substr(0, 8));
        ShowConversation(page, {row[0].Text(), "", "", now, noBody, data});
    }
    page.Action("Reply");
    page.Action("SendGift");
    page.Action("SendReward");
    page.Action("OfferBackup");
}

void AddDeskActions(Subject& subject) {
    subject.Action("Reply", "Writes to the player", {{"text"}},
                   [](const Caller& player, RestOfLine text) -> Outcome {
                       if (Trim(text.text).empty())
                           return std::unexpected("The letter must not be empty");
                       return SendLetter(player, {.sender = {}, .name = {}, .body = text.text});
                   });
    const auto gifts = [] {
        std::vector<std::string> all;
        for (const AttachmentData& one : Catalogue::All())
            all.push_back(Format("{0} {1}", one.gameEnum, one.maxAmount));
        return all;
    };
    subject.Action("SendGift", "Sends the player gifts, each with its amount", {{"gifts", gifts}},
                   [](const Caller& player, RestOfLine items) {
                       return SendGifts(player, items.text,
                                        {.sender = {}, .name = {}, .body = Letters::Lines().Gift});
                   });
    subject.Action("SendReward",
                   "Sends gifts without a message to read: the player gets them on the main screen",
                   {{"gifts", gifts}}, [](const Caller& player, RestOfLine items) {
                       return SendGifts(player, items.text,
                                        {.sender = {},
                                         .name = {},
                                         .body = Letters::Lines().Reward,
                                         .context = "facebook_engagement_reward"});
                   });
    subject.Action(
        "OfferBackup",
        "Offers the player an older save: the newest, the one from this time, or this document",
        {{"save"}}, [](const Caller& player, std::optional<RestOfLine> save) {
            return OfferSave(player, save.value_or(RestOfLine()).text);
        });
    subject.Action("Desk", "Prints the conversation with the player, as customer support sees it",
                   {}, [](const Caller& player) { return PrintDesk(player); });
}
}  // namespace

void AddSupport(Subject& subject) {
    Letters::homeCountry = hostFacts.country;
    subject.CreateTable(Letters::table, Letters::columns);
    subject.AllowLongBodies(
        Endpoints::UserSupportConversationsSubmit.path);  // it may contain a save
    subject.AddEndpoint(Endpoints::UserSupportConversationsSubmit, SubmitLetter);
    subject.AddEndpoint(Endpoints::UserSupportConversationsGetAll, ListLetters);
    subject.AddEndpoint(Endpoints::UserSupportConversationCheckUnread, ListUnread);
    subject.AddEndpoint(Endpoints::UserSupportConversationsSetConversationsRead, MarkAsRead);
    subject.AddEndpoint(Endpoints::UserSupportConversationsClaimAttachments, ClaimLetterGifts);
    subject.AddEndpoint(Endpoints::UserSupportConversationsClaimAllAttachments,
                        ClaimAllLetterGifts);
    subject.AddEndpoint(Endpoints::UserSupportConversationsApplyBackup,
                        [](const auto& caller, const auto& asked) {
                            return SetSaveState(caller, asked, "applied");
                        });
    subject.AddEndpoint(Endpoints::UserSupportConversationsDismissBackup,
                        [](const auto& caller, const auto& asked) {
                            return SetSaveState(caller, asked, "dismissed");
                        });
    AddDeskActions(subject);
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        leaver.DeleteRows(data, Letters::table);
    });
    subject.ShowOnPage(ShowDesk);
}
