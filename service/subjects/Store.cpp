// The game's page in the store, where players find newer versions, and the page on which they
// review it.
#include "foundation/text/numbers.h"
#include "foundation/text/strings.h"
#include "foundation/text/utf8.h"
#include "foundation/time/date_helper.h"
#include "service/Page.h"
#include "service/PlayerPages.h"
#include "service/Subject.h"

namespace {
constexpr int maxReviewLength = 500;  // letters; as many as the field in review.html takes

ServiceAnswer StoreReview(const ServiceRequest& asked, Database& data) {
    const int stars = ReadNumber<int>(asked.Field("stars")).value_or(0);
    if (stars < 1 || stars > 5) return {400, "The number of stars must be from 1 to 5"};
    std::string text = asked.Field("text");
    std::erase(text, '\r');  // browsers send two characters for a line break, but count one
    data.Execute("INSERT INTO opinions VALUES (?, ?, ?)", stars,
                 FirstLetters(Trim(text), maxReviewLength), DateHelper::UnixNow());
    return RedirectTo(asked, "/store/thanks");
}

void ShowReviews(Page& page, Database& data) {
    page.Title("Reviews by players");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row :
         data.Query("SELECT stars, text, said FROM opinions ORDER BY rowid DESC LIMIT 50"))
        rows.push_back({std::to_string(row[0].Integer()), row[1].Text(), Ago(row[2].Integer())});
    if (rows.empty())
        page.Text("None yet.");
    else
        page.Table({"stars", "review", "written"}, rows);
}
}  // namespace

void AddStore(Subject& subject) {
    subject.CreateTable("opinions", "stars INT, text TEXT, said INT");
    subject.Get("/store", [](const ServiceRequest& asked, Database&) {
        return PlayerPage(asked, asked.path.ends_with("/review")   ? "review.html"
                                 : asked.path.ends_with("/thanks") ? "thanks.html"
                                                                   : "store.html");
    });
    subject.Post("/opinions", StoreReview);
    subject.ShowOnPage(ShowReviews);
}
