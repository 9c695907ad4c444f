// Which modules of the program a question is about, told by their names: "com.korvanegames.fibers",
// with ".tests" or ".editor" behind it for what doesn't ship.
#pragma once
#include <string>
#include <string_view>

enum class AssemblyFilter { Runtime, Editor, Production, RuntimeTests, EditorTests, Tests, All };

// A full name may go on behind a comma. One of the program's own with too few or too many parts is
// an error.
bool MatchesMultiFilter(std::string_view fullName, AssemblyFilter filter);
bool IsKorvanePackageAssembly(std::string_view fullName);

// The module of a source file: each room is one.
std::string AssemblyOfFile(std::string_view file);

// "board/power", also of the room's tests.
std::string RoomOfFile(std::string_view file);
