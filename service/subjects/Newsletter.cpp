// Keeps the subscribers of newsletters. Addresses are only in this list: no page, log or command
// shows them.
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/OutreachRecords.h"
#include "foundation/text/format.h"
#include "service/Page.h"
#include "service/Subject.h"

namespace {
constexpr std::size_t longestAddress = 254;

Reply<NullResult> Subscribe(const Caller& caller,
                            const EmailSubscriptionsSubscribeParameters& asked) {
    const std::string list = asked.ListName.value_or(""), address = asked.ContactEmail.value_or("");
    if (list.empty() || address.empty() || address.size() > longestAddress)
        return Refusal{ReturnCode::ValidationError, "A subscription needs a list and an address"};
    caller.data.Execute("INSERT OR IGNORE INTO subscribers VALUES (?, ?, ?, ?)", list, address,
                        caller.user, caller.device);
    return NullResult();
}

std::vector<Row> CountSubscribers(Database& data) {
    return data.Query("SELECT list, count(*) FROM subscribers GROUP BY list ORDER BY list");
}

void ShowSubscribers(Page& page, Database& data) {
    page.Title("Newsletters");
    std::vector<std::vector<std::string>> rows;
    for (const Row& row : CountSubscribers(data))
        rows.push_back({row[0].Text(), std::to_string(row[1].Integer())});
    if (rows.empty())
        page.Text("There are no subscribers yet.");
    else
        page.Table({"list", "subscribers"}, rows);
}
}  // namespace

void AddNewsletter(Subject& subject) {
    subject.CreateTable("subscribers",
                        "list TEXT, address TEXT, user TEXT, device TEXT DEFAULT '', "
                        "PRIMARY KEY (list, address)");
    subject.AddEndpoint(Endpoints::EmailSubscriptionsSubscribe, Subscribe);
    subject.ActionForAll("Newsletter", "Prints how many have subscribed to each newsletter", {},
                         [](const Caller& caller) -> Outcome {
                             std::string lines;
                             for (const Row& row : CountSubscribers(caller.data))
                                 lines += Format("{0}{1} {2}", lines.empty() ? "" : "\n",
                                                 row[0].Text(), row[1].Integer());
                             return lines;
                         });
    subject.OnUserDeleted([&subject](Database& data, const Subject::DeletedAccount& leaver) {
        leaver.DeleteRows(data, "subscribers");
        // Older versions didn't store the device. Subscribers without one can only be this player.
        if (subject.servesOneGame)
            data.Execute("DELETE FROM subscribers WHERE user = '' AND device = ''");
    });
    subject.ShowOnPage(ShowSubscribers);
}
