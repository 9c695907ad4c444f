// Shows where new players stop.
#include "analytics/groups/FirstTimeUserExperience.h"
#include "analytics/pipeline/EventDefinitions.h"
#include "foundation/text/format.h"
#include "service/FirstSteps.h"
#include "service/Page.h"
#include "service/Subject.h"

namespace {
// In records, the parameters have the names of their slots, such as "s_param1".
struct StepSlots {
    StepSlots() {
        EventClasses classes;
        AddFirstSteps(classes);
        const EventDefinitionRepository all(classes);
        const auto slot = [&](const char* parameter) {
            return all.GetEventDefinition(FirstTimeUserExperienceEvent::name)
                .GetParameter(parameter)
                ->paramName;
        };
        number = slot("StepNumber");
        description = slot("StepDesc");
    }
    std::string number, description;
};

struct FunnelStep {
    std::int64_t number, devices;
    std::string description;
};

std::vector<FunnelStep> ReadFunnelSteps(Database& data) {
    std::vector<FunnelStep> steps;
    for (const Row& row :
         data.Query("SELECT number, count(*), max(description) FROM steps GROUP BY "
                    "number ORDER BY number"))
        steps.push_back({row[0].Integer(), row[1].Integer(), row[2].Text()});
    return steps;
}

Outcome PrintFunnel(Database& data) {
    std::string lines;
    for (const auto& [number, devices, description] : ReadFunnelSteps(data))
        lines += Format("{0}{1} {2} {3}", lines.empty() ? "" : "\n", number, devices, description);
    return lines;
}

void ShowFunnel(Page& page, Database& data) {
    const auto steps = ReadFunnelSteps(data);
    page.Title("How far new players get");
    if (steps.empty()) return page.Text("There are no new players yet.");
    std::int64_t most = 1;
    for (const FunnelStep& step : steps) most = std::max(most, step.devices);
    for (const FunnelStep& step : steps)
        page.Bar(Format("{0}: {1}", step.description, step.devices), 0,
                 double(step.devices) / double(most));
}
}  // namespace

void FirstSteps::StoreStep(const Json& record, const std::string& install, double at,
                           Database& data) {
    const Json* const name = record.Find("eventName");
    if (!name || name->Text() != FirstTimeUserExperienceEvent::name) return;
    static const StepSlots slots;
    const Json *const number = record.Find(slots.number), *const description =
                                                              record.Find(slots.description);
    if (number && description)
        data.Execute("INSERT OR IGNORE INTO steps VALUES (?, ?, ?, ?)", install, number->Integer(),
                     description->Text(), at);
}

void AddFunnel(Subject& subject) {
    subject.CreateTable("steps",
                        "install TEXT, number INT, description TEXT, at REAL DEFAULT 0, "
                        "PRIMARY KEY (install, number)");
    subject.OnServiceStart([](Database& data) {
        data.Execute("DELETE FROM steps WHERE at < ?", Subject::StartOfKeptNotes());
    });
    subject.ActionForAll("Funnel", "Prints how many devices have taken each of the first steps", {},
                         [](const Caller& caller) { return PrintFunnel(caller.data); });
    subject.ShowOnPage(ShowFunnel);
}
