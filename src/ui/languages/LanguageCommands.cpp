#include "LanguageCommands.h"

#include "L.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "foundation/time/date.h"

void AddLanguageCommands(Commands& commands) {
    commands.Add("Localization.Text", "A source text in the player's language", {{"text"}},
                 [](RestOfLine text) { PrintLine(L::Get(text.text)); });
    commands.Add("Localization.Number", "A number as the player writes it", {{"number"}},
                 [](std::int64_t number) { PrintLine(L::FormatNumber(number)); });
    commands.Add("Localization.Date", "A day as the player writes it, without one today",
                 {{"date"}}, [](std::optional<DateTime> date) {
                     PrintLine(L::FormatDateTimeAsShortDate(date.value_or(DateTime::Now())));
                 });
    commands.Add("Localization.Duration", "A countdown; the options are numbers that can be added",
                 {{"seconds"}, {"options"}}, [](std::int64_t seconds, std::optional<int> options) {
                     PrintLine(L::FormatSecondsAsColumnSeparated(
                         seconds, L::Get("Time's up!"), TimeFormatOptions(options.value_or(0))));
                 });
}
