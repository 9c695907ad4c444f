#include "Letters.h"

#include "Messages.h"
#include "OlderSaves.h"
#include "ShippedRecord.h"
#include "Words.h"
#include "cloud/requests/OutreachRecords.h"
#include "engine/files/roots.h"
#include "engine/text/normalized_names.h"
#include "foundation/files/file_system.h"
#include "foundation/random/guid.h"
#include "foundation/random/noise.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"
#include "ui/languages/TranslationStore.h"

#include <algorithm>

namespace Letters {
namespace {
constexpr std::int64_t minAnswerDelay = 30, answerDelayRange = 61;  // seconds

template <class T> std::vector<T> ListIn(const Json& text) {
    return JsonSerializer::Decode<std::vector<T>>(text.Text()).value_or(std::vector<T>());
}

// ---------------------------------------------------------------- the player's language
std::string ReadLanguageFile(std::string_view name) {
    return FileSystem::ReadAllText(fileRoots.content + "/Languages/" + std::string(name) + ".json")
        .value_or("");
}

LanguageCode LanguageOf(const Caller& player) {
    const auto known =
        player.data.Query("SELECT language FROM descriptions WHERE id = ?", player.device);
    const LanguageCode code =
        LanguageCodeParser::ParseLanguageNameString(known.empty() ? "" : known[0][0].Text());
    const LanguageCode here =
        LanguageCodeParser::ParseLanguageCodeString(Format("{0}_{1}", NameOf(code), homeCountry));
    return here == LanguageCode::N ? code : here;
}

// ---------------------------------------------------------------- automatic answers
struct Question {
    std::string text;
    std::string sentSave, latestSave;  // the player's save: as sent with the letter, and the latest
};

Letter MakeAutomaticLetter(const std::string& text, const OlderSaves::Save& save = {}) {
    return {.sender = "support",
            .name = Lines().Name,
            .body = text,
            .save = save.document,
            .savedAt = save.savedAt};
}

// True if a letter since this save has already offered the player at least as much progress.
bool WasOffered(const Caller& player, const OlderSaves::Save& save) {
    const std::int64_t progress = OlderSaves::ProgressIn(player.data, save.document);
    return std::ranges::any_of(
        player.data.Query("SELECT save FROM letters WHERE device = ? AND state <> '' AND sent >= ?",
                          player.device, save.savedAt),
        [&](const Row& row) {
            return OlderSaves::ProgressIn(player.data, row[0].Text()) >= progress;
        });
}

// If players have been further, or have gone back to an older save and haven't got further since,
// offers them what they had. This doesn't depend on what they write, or in which language: looking
// at a save does no harm. Each save is only offered once.
std::optional<Letter> OfferProgress(const Caller& player, const Question& question) {
    const auto replaced = OlderSaves::FindReplaced(player);
    if (replaced &&
        OlderSaves::ProgressIn(player.data, replaced->document) >=
            OlderSaves::ProgressIn(player.data, question.latestSave) &&
        !WasOffered(player, *replaced))
        return MakeAutomaticLetter(Lines().WentBackToOlderSave, *replaced);
    const auto further = OlderSaves::FindWithMoreProgress(player, question.latestSave);
    if (further && !WasOffered(player, *further))
        return MakeAutomaticLetter(Lines().HadMoreProgress, *further);
    return {};
}

// True if the player got this letter in the last 14 days. After that, it can be sent again.
bool WasSentRecently(const Caller& player, const Letter& letter) {
    constexpr std::int64_t remembered = 14 * 24 * 3600;
    return !player.data
                .Query(
                    "SELECT 1 FROM letters WHERE device = ? AND body = ? AND saved = ? AND "
                    "sent > ?",
                    player.device, letter.body, letter.savedAt, player.now - remembered)
                .empty();
}

std::optional<Letter> AnswerAboutGoods(const Caller& player, const Question& question) {
    const std::string text = NormalizeName(question.text);
    const auto speaksOf = [&](const std::vector<std::string>& words) {
        return std::ranges::any_of(
            words, [&](const std::string& word) { return HasWord(text, NormalizeName(word)); });
    };
    const bool coins = speaksOf(Lines().CoinWords);
    if (!speaksOf(Lines().MissingWords) || (!coins && !speaksOf(Lines().StarWords))) return {};
    const auto save = OlderSaves::FindWithMoreGoods(
        player, coins ? OlderSaves::Goods::Coins : OlderSaves::Goods::Stars, question.latestSave,
        question.sentSave);
    Letter letter = save ? MakeAutomaticLetter(Lines().SaveHasMore, *save)
                         : MakeAutomaticLetter(Lines().SaveHasNoMore);
    if (WasSentRecently(player, letter)) return {};
    return letter;
}

// Players who write again get a different text, until there are no others. There is no answer if
// Desk.json has no texts, or can't be read.
std::optional<Letter> MakeDefaultAnswer(const Caller& player) {
    std::optional<Letter> letter;
    for (const std::string& text : Lines().OtherReplies) {
        letter = MakeAutomaticLetter(text);
        if (!WasSentRecently(player, *letter)) break;
    }
    return letter;
}

void Answer(const Caller& player, const Question& question, std::int64_t when) {
    std::optional<Letter> letter = OfferProgress(player, question);
    if (!letter) letter = AnswerAboutGoods(player, question);
    if (!letter) letter = MakeDefaultAnswer(player);
    if (!letter) return;
    letter->translated = Translate(player, letter->body);
    Write(player, std::move(*letter), when);
}

// The delay depends only on the letter's id, so each call returns the same time.
std::int64_t AnswerTime(const std::string& id, std::int64_t sent) {
    std::uint32_t seed = 0;
    for (const char c : id)
        seed = NoiseRNGMath::Value(std::uint32_t(static_cast<unsigned char>(c)), seed);
    return sent + minAnswerDelay + std::int64_t(seed % answerDelayRange);
}

// Letters that follow each other quickly get one answer. If a person has answered, there is no
// automatic one.
void AnswerDueLetters(const Caller& player) {
    Database& data = player.data;
    // If the clock was set back, no letter stays in the future.
    data.Execute("UPDATE letters SET sent = ? WHERE device = ? AND sent > ?", player.now,
                 player.device, player.now);
    Question question;
    const auto open = data.Query(
        "SELECT id, body, sent, user, coalesce(json_extract(meta, '$.userSettings'), '') FROM "
        "letters WHERE device = ? AND sender = 'user' AND NOT answered ORDER BY sent, rowid",
        player.device);
    for (std::size_t i = 0; i < open.size(); ++i) {
        const std::int64_t when = AnswerTime(open[i][0].Text(), open[i][2].Integer());
        question.text += open[i][1].Text() + "\n";
        question.sentSave = question.latestSave = open[i][4].AsText();
        const bool goesOn = i + 1 < open.size() && open[i + 1][2].Integer() <= when;
        if (goesOn) continue;
        if (when > player.now) return;
        Caller writer = player;  // somebody else may have signed in since
        writer.user = open[i][3].Text();
        if (auto save =
                OlderSaves::FindFromStartAfter(writer, open[i][2].Integer(), question.latestSave))
            question.latestSave = std::move(save->document);  // the player has played since
        Answer(writer, std::exchange(question, {}), when);
    }
}

UserSupportMessageDTO AsRecord(const Row& row, const std::string& device) {
    UserSupportMessageDTO letter{.Id = row[0].Text(),
                                 .CreatedAt = Timestamp(row[6].Integer()),
                                 .UpdatedAt = Timestamp(row[6].Integer()),
                                 .BodyTranslated = row[4].Text(),
                                 .BodyLanguage = row[1].Text() == "support" ? "en" : "",
                                 .Context = row[5].Text(),
                                 .Read = row[7].Integer() != 0,
                                 .Body = row[3].Text(),
                                 .Sender = row[1].Text(),
                                 .SenderEmail = {},
                                 .SenderName = row[2].Text(),
                                 .ConversationId = device,
                                 .Attachments = ListIn<UserSupportAttachmentDTO>(row[8]),
                                 .Device = device,
                                 .FileAttachments = ListIn<UserSupportFileAttachmentDTO>(row[9]),
                                 .Backup = {}};
    if (!row[10].Text().empty())
        letter.Backup = {row[10].Text(), row[11].Text(), Timestamp(row[12].Integer())};
    return letter;
}
}  // namespace

const DeskReplies& Lines() {
    static const auto lines = ReadShippedRecord<DeskReplies>();
    return lines;
}

std::string Translate(const Caller& player, const std::string& text) {
    const LanguageCode spoken = LanguageOf(player);
    for (const LanguageCode code : LanguagePrioritiser::CreatePriorityList(spoken)) {
        if (code == LanguageCode::EN) break;
        const auto texts =
            ReadTranslations(code, ReadLanguageFile(NameOf(code)), ReadLanguageFile("Keys"));
        if (texts)
            return texts->GetTranslation(code, SourceInfoKeyGenerator::GenerateKey(text, ""));
    }
    return "";
}

std::string Timestamp(std::int64_t seconds) {
    return ToText(DateHelper::GetDateTimeFromUnixTimestamp(seconds), "yyyy-MM-ddTHH:mm:ss") + "Z";
}

// The game doesn't use the number of unreadMessages, but without one, an open conversation doesn't
// load the new letter (PushNotificationsHandler.cpp).
void ScheduleNotice(const Caller& player, std::int64_t when) {
    const std::string event = "newSupportMessage";
    const auto inTheirs = [&player](const std::string& text) {
        const std::string translated = Translate(player, text);
        return translated.empty() ? text : translated;
    };
    CancelPushes(player.data, player.device, event, player.now);
    SchedulePush(player.data, player.device,
                 {.Title = inTheirs(Lines().Name),
                  .Body = inTheirs(Lines().Notice),
                  .AdditionalData = Json::Table({{"event", event}, {"unreadMessages", 1}})},
                 when);
}

std::string Write(const Caller& player, Letter letter, std::int64_t sent) {
    std::string id = NewGuid();
    const bool isFromDesk = letter.sender == "support";
    if (isFromDesk)
        player.data.Execute("UPDATE letters SET answered = 1 WHERE device = ? AND sent <= ?",
                            player.device, sent);
    player.data.Execute(
        "INSERT INTO letters VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, 0)", id,
        player.device, player.user, letter.sender, letter.name, letter.body, letter.translated,
        letter.context, sent, !isFromDesk, JsonSerializer::Encode(letter.gifts),
        JsonSerializer::Encode(letter.files), letter.save.empty() ? "" : "pending", letter.save,
        letter.savedAt, JsonSerializer::Encode(letter.meta));
    if (!isFromDesk) ScheduleNotice(player, AnswerTime(id, sent));
    return id;
}

std::vector<UserSupportMessageDTO> Read(const Caller& player) {
    AnswerDueLetters(player);
    std::vector<UserSupportMessageDTO> letters;
    for (const Row& row : player.data.Query(
             "SELECT id, sender, name, body, translated, context, sent, read, gifts, files, state, "
             "save, saved FROM letters WHERE device = ? ORDER BY sent, rowid",
             player.device))
        letters.push_back(AsRecord(row, player.device));
    return letters;
}
}  // namespace Letters
