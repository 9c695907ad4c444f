// Asks players four questions on a page, and shows what they have answered.
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "foundation/time/date_helper.h"
#include "service/Page.h"
#include "service/PlayerPages.h"
#include "service/Subject.h"

namespace {
// Must match the fields in survey.html, because answers to other questions aren't stored.
constexpr struct {
    const char *field, *question;
} questions[] = {{"like", "What do you like best?"},
                 {"hard", "How hard are the levels?"},
                 {"story", "Who would you like to meet more often?"},
                 {"wish", "What is missing in the harbour?"}};
constexpr int maxAnswerLength = 300;  // letters; as many as the fields in survey.html take

// New answers replace the player's old ones.
ServiceAnswer StoreAnswers(const ServiceRequest& asked, Database& data) {
    const std::int64_t now = DateHelper::UnixNow();
    const std::string player(FirstLetters(asked.Field("userID"), 64));
    for (const auto& [field, question] : questions) {
        std::string given = asked.Field(field);
        std::erase(given, '\r');  // browsers send two characters for a line break, but count one
        const std::string answer(FirstLetters(Trim(given), maxAnswerLength));
        if (!player.empty())
            data.Execute("DELETE FROM survey_answers WHERE player = ? AND question = ?", player,
                         field);
        if (!answer.empty())
            data.Execute(
                "INSERT INTO survey_answers VALUES (?, ?, ?, ?, "
                "coalesce((SELECT user FROM devices WHERE uid = ?), ''))",
                player, field, answer, now, player);
    }
    return RedirectTo(asked, "/survey/thanks");
}

void ShowAnswers(Page& page, Database& data) {
    page.Title("Answers to the survey");
    for (const auto& [field, question] : questions) {
        std::vector<std::vector<std::string>> rows;
        for (const Row& row :
             data.Query("SELECT answer, count(*) FROM survey_answers WHERE question "
                        "= ? GROUP BY answer ORDER BY 2 DESC, 1 LIMIT 20",
                        field))
            rows.push_back({row[0].Text(), std::to_string(row[1].Integer())});
        if (!rows.empty()) page.Table({question, "players"}, rows);
    }
}
}  // namespace

void AddSurveys(Subject& subject) {
    subject.CreateTable("survey_answers",
                        "player TEXT, question TEXT, answer TEXT, said INT, user TEXT DEFAULT ''");
    subject.Get("/survey", [](const ServiceRequest& asked, Database&) {
        return PlayerPage(asked, asked.path.ends_with("/thanks") ? "thanks.html" : "survey.html");
    });
    subject.Post("/survey-answers", StoreAnswers);
    subject.OnUserDeleted([](Database& data, const Subject::DeletedAccount& leaver) {
        leaver.DeleteRows(data, "survey_answers", "player", &Subject::DeletedAccount::Device::uid);
    });
    subject.ShowOnPage(ShowAnswers);
}
