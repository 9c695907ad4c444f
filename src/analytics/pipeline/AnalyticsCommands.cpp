/*
 * Adds console commands that read the history of this run, log an event from typed text, and print
 * the records on disk. A typed event is looked up in EventClasses, filled from its KEY=VALUE words
 * and passed to LogEvent. Records take the other direction: their text is decoded, and
 * FormatRecord uses the event definitions to put names in place of slots.
 */
#include "AnalyticsCommands.h"

#include "KorvaneAnalytics.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/strings.h"

#include <algorithm>

namespace {
std::vector<std::string> EventNames() {
    std::vector<std::string> names;
    for (const EventClasses::Class& one : EventClasses::All().Classes())
        names.emplace_back(one.info.name);
    return names;
}

// The parameter's name, and whether it's personal data.
std::pair<std::string, bool> ParameterIn(const EventDefinition& definition,
                                         const std::string& key) {
    // The event's own slots come first. Any other key keeps its name, and counts as personal if
    // the global state of that name does.
    const auto slot = std::ranges::find(definition.parameters, key, &ParameterInfo::paramName);
    if (slot != definition.parameters.end()) return {slot->parameterName, slot->isPersonal};
    const auto* const named = EventClasses::All().FindGlobalState(key);
    return {key, named && named->isPersonal};
}

// A record with the names of its parameters instead of their slots. Personal data is masked.
std::string FormatRecord(const Json& record, const EventDefinitionRepository& definitions) {
    const Json* const name = record.Find("eventName");
    if (!name) return JsonSerializer::Encode(record);
    std::string line = name->Text();
    const auto known = definitions.GetAll().find(line);
    if (known == definitions.GetAll().end()) return line;  // the rest may be personal data
    for (const auto& [key, value] : record.Members()) {
        const auto [parameter, isPersonal] = ParameterIn(known->second, key);
        // The name already opens the line, so it isn't repeated as a parameter. A result looks
        // like "newPlayer Store=google", with *** as the value of a personal parameter.
        if (key != "eventName")
            line += " " + parameter + "=" + (isPersonal ? "***" : value.AsText());
    }
    return line;
}
}  // namespace

AnalyticsCommands::AnalyticsCommands(Commands& commands, KorvaneAnalytics& analytics)
    : commands_(commands), analytics_(analytics) {
    commands.Add("Analytics.Events", "Lists the latest events of this run, with their parameters",
                 [this] {
                     for (const std::string& event : analytics_.History().Latest())
                         PrintLine(event);
                 });
    commands.Add("Analytics.Count", "Shows how often each event was logged in this run", [this] {
        for (const auto& [name, count] : analytics_.History().Counts())
            PrintLine(Format("{0} {1}", name, count));
    });
    commands.Add("Analytics.Log", "Logs an event: Analytics.Log newPlayer Store=google",
                 {{"event", EventNames}}, [this](RestOfLine line) { LogEventByName(line.text); });
    // Returns the routine to the console, since reading the pools takes several steps.
    commands.Add("Analytics.Pools", "Lists the records on disk that haven't been sent yet",
                 [this] { return ShowPools(); });
}

void AnalyticsCommands::LogEventByName(std::string_view line) {
    const auto words = Split(line, ' ');
    const EventClasses::Class* const found = EventClasses::All().Find(words[0]);
    if (!found) return commands_.Fail("There is no event \"" + std::string(words[0]) + "\"");
    Json values = Json::Table({});
    for (std::size_t i = 1; i < words.size(); ++i) {
        // Splits at the first "=", so "Key=a=b" gives the value "a=b".
        const std::size_t equals = words[i].find('=');
        // A bad word ends the command before the event is made, so nothing is logged from a line
        // that is partly right.
        if (equals == words[i].npos)
            return commands_.Fail("\"" + std::string(words[i]) + "\" isn't KEY=VALUE");
        const std::string_view key = words[i].substr(0, equals);
        // The key must equal a parameter's id, including upper and lower case.
        if (!std::ranges::count(found->parameters, key, &analytics::Parameter::Id))
            return commands_.Fail(std::string(found->info.name) + " has no parameter \"" +
                                  std::string(key) + "\"");
        values.Set(key, words[i].substr(equals + 1));
    }
    const auto event = found->make();
    // The typed values are all texts, under the names that the event's Members uses. Keys that
    // weren't typed aren't in the table.
    JsonSerializer::ApplyHashtableToObject(*event, values);
    analytics_.LogEvent(*event);
}

// Copies the list, because pools may be sent while they're being read.
Routine AnalyticsCommands::ShowPools() const {
    const std::vector<SharedPool> pools = analytics_.Store().Pools();
    for (const SharedPool& pool : pools) {
        EnumeratorResult<std::string> text;
        // The routine pauses here until the text has been read, so text.value may be used only
        // below. The commands object must still exist when it resumes.
        co_yield EventsStore::ReadText(pool, text);
        const auto records =
            JsonSerializer::Decode<Json>(EventsStore::ConvertToJsonList(text.value));
        PrintLine(pool->FilePath());
        // If the text can't be decoded, the path above is all that is printed for this pool.
        if (records)
            for (const Json& record : records->Items())
                PrintLine("  " + FormatRecord(record, analytics_.Definitions()));
    }
}
