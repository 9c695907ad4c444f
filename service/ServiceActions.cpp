// The service's own actions and its page.
#include "HtmlPage.h"
#include "Service.h"
#include "engine/files/roots.h"
#include "foundation/text/format.h"
#include "foundation/time/calendar_clock.h"
#include "foundation/time/date_helper.h"

#include <algorithm>

NAMED_ENUM(AwaySwitch, on, off)

std::string ServiceAction::FormatArguments(const std::vector<Json>& values) const {
    std::string words;
    for (std::size_t i = 0; i < arguments.size() && i < values.size(); ++i) {
        const std::string value = values[i].AsText();
        if (value.empty()) continue;
        if (!words.empty()) words += ' ';
        if (hasRestOfLine && i + 1 == arguments.size()) {
            words += value;
            continue;
        }
        words += std::string(arguments[i].name) + "=\"";
        for (const char c : value) words += (c == '"' || c == '\\' ? "\\" : "") + std::string(1, c);
        words += '"';
    }
    return words;
}

// ---------------------------------------------------------------- the service's own actions
void Service::AddOwnActions() {
    Action("Away", "Stops all answers (on), even to waiting requests, or answers again (off)",
           {{"switch"}}, [this](const Caller&, AwaySwitch to) -> Outcome {
               isAway_ = to == AwaySwitch::on;
               return "";
           });
    Action("Slow", "Delays every answer by this many seconds", {{"seconds"}},
           [this](const Caller&, double seconds) -> Outcome {
               if (seconds < 0 || seconds > 3600)
                   return std::unexpected("The delay must be from 0 to 3600 seconds");
               answerDelay_ = seconds;
               return "";
           });
    const auto paths = [this] {
        std::vector<std::string> all = {"*"};
        for (const auto& [path, row] : endpoints_) all.push_back(path);
        for (const PathRow& row : paths_) all.push_back(row.path);
        return all;
    };
    const auto hows = [] {
        return std::vector<std::string>{"-18", "500", "lost", "cut", "odd", "normal"};
    };
    Action("Answer",
           "Makes a path answer with a return code (-18), a status (500), nothing once the work is "
           "done (lost), half an answer (cut) or unknown members (odd)",
           {{"path", paths}, {"how", hows}, {"times"}},
           [this](const Caller&, std::string path, std::string how,
                  std::optional<int> times) -> Outcome {
               std::string problem = faults_.Set(path, how, times);
               if (!problem.empty()) return std::unexpected(std::move(problem));
               return "";
           });
    Action("Print",
           "Prints the service's address, the file that opens its page, the time, and how many "
           "records of each kind it has",
           {}, [this](const Caller&) { return Print(); });
    Action("Requests", "Lists each path, how often it was asked, and its latest code", {},
           [this](const Caller&) { return PrintRequests(); });
    for (ServiceAction& action : actions_) action.scope = ServiceAction::TheService;
}

Outcome Service::Print() {
    std::string lines = Format("address {0}\npage {1}\ntime {2}", address_, pageFile_,
                               ToText(DateTime::UtcNow(), "yyyy-MM-ddTHH:mm:ss"));
    for (const CountRow& row : counts_) lines += Format("\n{0} {1}", row.name, row.count(data_));
    return lines;
}

Outcome Service::PrintRequests() const {
    std::string lines;
    for (const auto& [path, asked] : requestStats_)
        lines +=
            Format("{0}{1} {2} {3}", lines.empty() ? "" : "\n", path, asked.count, asked.lastCode);
    return lines;
}

// ---------------------------------------------------------------- running actions
ServiceAnswer Service::RunAction(const ServiceRequest& request) {
    if (request.method != "POST") return {405, "Actions must be sent with POST"};
    const std::string name = request.Field("action");
    if (name == "Clock") {  // the game's clock was moved
        CalendarOffset::Set(TimeSpan::FromSeconds(std::atof(request.Field("words").c_str())));
        return {};
    }
    const auto action = std::ranges::find(actions_, name, &ServiceAction::name);
    const Outcome outcome =
        action == actions_.end()
            ? std::unexpected(Format("This version of the service has no action \"{0}\"", name))
            : Run(*action, request);
    const std::string said = outcome ? *outcome : outcome.error();
    if (request.Field("from") == "page")  // redirects, so that reloading doesn't repeat the action
        return {200,
                RedirectPage("/", {{HtmlPage::keyField, KeyFor("/")},
                                   {"said", said.empty() ? "Done: " + name : said}}),
                "text/html; charset=utf-8"};
    return {outcome ? 200 : 400, said};
}

Outcome Service::Run(const ServiceAction& action, const ServiceRequest& request) {
    std::vector<Json> values;
    for (const CommandArgument& argument : action.arguments)
        values.emplace_back(request.Field(std::string("arg.") + argument.name));
    const std::string given = request.Field("words"),
                      words = given.empty() ? action.FormatArguments(values) : given;
    Outcome outcome;
    const Json noBody;
    Caller player{"", "", "", DateHelper::UnixNow(), noBody, data_};
    const auto run = [&] {
        const std::string uid = request.Field("player");
        if (action.scope == ServiceAction::Player && !uid.empty())
            Callers::Recognise(uid, "", player);
        outcome = action.run(player, words);
        return outcome.has_value();
    };
    try {
        action.scope == ServiceAction::TheService ? void(run()) : data_.InTransaction(run);
    } catch (const std::exception& error) {
        outcome = std::unexpected(Format("The action failed: {0}", error.what()));
    }
    return outcome;
}

// ---------------------------------------------------------------- the page
ServiceAnswer Service::ShowPage(const ServiceRequest& request) {
    HtmlPage page([this](std::string_view path) { return KeyFor(path); }, actions_);
    try {
        data_.InTransaction([&] {
            std::vector<std::pair<std::string, std::string>> players;
            for (const Row& row : data_.Query("SELECT uid, install FROM devices ORDER BY first"))
                players.emplace_back(row[0].Text(), row[1].Text().substr(0, 8));
            page.SetPlayers(std::move(players));
            std::vector<std::pair<std::string, std::int64_t>> numbers;
            for (const CountRow& row : counts_) numbers.emplace_back(row.name, row.count(data_));
            page.Numbers(numbers);
            for (const auto* const sections : {&firstSections_, &sections_})
                for (const Section& section : *sections) section(page, data_);
            return true;
        });
    } catch (const std::exception& error) {
        page.Title("The service's data");
        page.Text(Format("The database can't be read: {0}", error.what()));
    }
    ShowOwnSections(page);
    return {200, page.Document(request.Field("said")), "text/html; charset=utf-8"};
}

void Service::ShowOwnSections(HtmlPage& page) {
    page.Title("Requests");
    if (requestStats_.empty()) page.Text("None yet.");
    std::vector<std::vector<std::string>> rows;
    for (const auto& [path, asked] : requestStats_)
        rows.push_back({path, std::to_string(asked.count),
                        Format(asked.lastCode >= 0 && asked.lastCode < 400 ? "{0} ✓" : "{0}",
                               asked.lastCode)});
    if (!rows.empty()) page.Table({"path", "times", "latest code"}, rows);

    page.Title("Making the service fail");
    page.Text(isAway_            ? "The service is away: no request gets an answer."
              : answerDelay_ > 0 ? Format("Each answer is delayed by {0} seconds.", answerDelay_)
                                 : "See how the game copes when its service fails.");
    page.Action("Away", {isAway_ ? "off" : "on"});
    page.Action("Slow", {answerDelay_ > 0 ? "0" : "3"});
    page.Action("Answer");
    if (const auto faults = faults_.Rows(); !faults.empty())
        page.Table({"path", "answers", "for"}, faults);
}
