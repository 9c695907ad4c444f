/*
 * Adds four console commands that show how the current language formats a text, a number, a date
 * and a countdown. Each handler passes its argument to L and prints the string it gets back, so
 * the output follows the language in use when the command is run.
 */
#include "LanguageCommands.h"

#include "L.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "foundation/time/date.h"

void AddLanguageCommands(Commands& commands) {
    commands.Add("Localization.Text", "Prints a source text in the player's language", {{"text"}},
                 [](RestOfLine text) { PrintLine(L::Get(text.text)); });
    commands.Add("Localization.Number", "Prints a number in the player's format", {{"number"}},
                 [](std::int64_t number) { PrintLine(L::FormatNumber(number)); });
    // The date is optional, and without one the handler takes the present moment.
    commands.Add("Localization.Date", "Prints a date, or today's, in the player's format",
                 {{"date"}}, [](std::optional<DateTime> date) {
                     PrintLine(L::FormatDateTimeAsShortDate(date.value_or(DateTime::Now())));
                 });
    // The options are cast straight to the flag type, so numbers are added to combine them: 3 asks
    // for no days and no zero hours. Leaving them out is the same as 0.
    commands.Add("Localization.Duration",
                 "Prints a countdown. Options can be added: 1 for no days, 2 for no zero hours, "
                 "4 for days and hours, 8 for hours and minutes",
                 {{"seconds"}, {"options"}}, [](std::int64_t seconds, std::optional<int> options) {
                     PrintLine(L::FormatSecondsAsColumnSeparated(
                         seconds, L::Get("Time's up!"), TimeFormatOptions(options.value_or(0))));
                 });
}
