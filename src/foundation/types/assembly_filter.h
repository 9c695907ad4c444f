// Selects modules of the program by name: "com.korvanegames.fibers", with ".tests" or ".editor" at
// the end for those that don't ship.
#pragma once
#include <string>
#include <string_view>

enum class AssemblyFilter { Runtime, Editor, Production, RuntimeTests, EditorTests, Tests, All };

// A full name may continue after a comma. Throws if one of the program's own names has too few or
// too many parts.
bool MatchesMultiFilter(std::string_view fullName, AssemblyFilter filter);
bool IsKorvanePackageAssembly(std::string_view fullName);

// The module of a source file. Each room is a module.
std::string AssemblyOfFile(std::string_view file);

// "board/power", even for a file in the room's tests.
std::string RoomOfFile(std::string_view file);
