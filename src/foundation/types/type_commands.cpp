/*
 * Registers two console commands that turn a JSON file or the registered classes into text, then
 * print it or report the problem through Fail.
 */
#include "type_commands.h"

#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "types.h"

void AddTypeCommands(Commands& commands) {
    // Both handlers hold commands by reference, so it must still exist when one of them runs.
    commands.Add("Json.Show", "Prints a JSON file with indentation, or its first error", {{"file"}},
                 [&commands](std::string file) {
                     // Reading and formatting can each fail, and either failure ends the command
                     // before anything is printed.
                     const auto text = FileSystem::ReadAllText(file);
                     if (!text) return commands.Fail(text.error());
                     const auto shown = FormatJson(*text, file);
                     if (!shown) return commands.Fail(shown.error());
                     PrintLine(*shown);
                 });
    commands.Add("Types.Show",
                 "Lists the classes that documents can use, with members, defaults and notes",
                 {{"name"}}, [&commands](std::optional<std::string> name) {
                     const std::string text = DescribeTypes(name.value_or(""));
                     if (text.empty()) return commands.Fail("No kind or class is called " + *name);
                     PrintLine(text);
                 });
}
