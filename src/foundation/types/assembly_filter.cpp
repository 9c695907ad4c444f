/*
 * Sorts full module names into kinds by counting the dotted parts before the first comma, and
 * derives such names from source paths. MatchesMultiFilter splits a combined filter into single
 * ones and asks MatchesFilter about each until one fits. AssemblyOfFile builds its names by the
 * same scheme.
 */
#include "assembly_filter.h"

#include <algorithm>
#include <stdexcept>

namespace {
constexpr std::string_view packages = "com.korvanegames.", mainModule = "Game";

bool IsMainModule(std::string_view fullName, AssemblyFilter filter) {
    if (filter != AssemblyFilter::Runtime && filter != AssemblyFilter::Editor) return false;
    // The comma has to follow directly: "Game, x" is Runtime and "Game-Editor, x" is Editor, but a
    // bare "Game" or "GameTools, x" is neither.
    const std::string_view behind = filter == AssemblyFilter::Editor ? "-Editor," : ",";
    return fullName.starts_with(mainModule) &&
           fullName.substr(mainModule.size()).starts_with(behind);
}

bool MatchesFilter(std::string_view fullName, AssemblyFilter filter) {
    if (IsMainModule(fullName, filter)) return true;
    if (!IsKorvanePackageAssembly(fullName)) return false;
    const std::string_view name = fullName.substr(0, fullName.find(','));
    // Two dots make three parts: "com.korvanegames.fibers" has 3, with ".tests" it has 4, and
    // "com.korvanegames.fibers.editor.tests" has 5.
    const auto parts = std::ranges::count(name, '.') + 1;
    if (parts < 3 || parts > 5)
        throw std::logic_error("Wrong number of components for assembly " + std::string(fullName));
    switch (filter) {
        case AssemblyFilter::Runtime: return parts == 3;
        case AssemblyFilter::Editor: return parts == 4 && name.ends_with(".editor");
        case AssemblyFilter::RuntimeTests: return parts == 4 && name.ends_with(".tests");
        case AssemblyFilter::EditorTests: return parts == 5 && name.ends_with(".tests");
        // Combined filters end up here, which is why MatchesMultiFilter has to split them first.
        default: return false;
    }
}

// The file's folder below "src" or "tests", and which of the two it was.
std::string_view FolderOf(std::string_view file, bool& isTest) {
    const auto below = [&](std::string_view top) {
        const auto at = file.rfind(top);
        return at == file.npos ? 0 : at + top.size();
    };
    // Whichever folder name comes last in the path decides, and 0 means that it wasn't found. For
    // "src/board/power/x.cpp" source is 4 and test is 0, which leaves "board/power/x.cpp" and then
    // "board/power".
    const std::size_t source = below("src/"), test = below("tests/");
    isTest = test > source;
    file.remove_prefix(std::max(source, test));
    return file.substr(0, std::min(file.rfind('/'), file.size()));
}
}  // namespace

bool IsKorvanePackageAssembly(std::string_view fullName) { return fullName.starts_with(packages); }

bool MatchesMultiFilter(std::string_view fullName, AssemblyFilter filter) {
    const auto matchesAny = [&](std::initializer_list<AssemblyFilter> filters) {
        return std::ranges::any_of(
            filters, [&](AssemblyFilter one) { return MatchesFilter(fullName, one); });
    };
    using enum AssemblyFilter;
    switch (filter) {
        case Runtime:
        case Editor:
        case RuntimeTests:
        case EditorTests: return MatchesFilter(fullName, filter);
        case Production: return matchesAny({Runtime, Editor});
        case Tests: return matchesAny({RuntimeTests, EditorTests});
        case All: return matchesAny({Runtime, Editor, RuntimeTests, EditorTests});
    }
    // Reached only by a number outside the enumeration, since each named filter returns above.
    throw std::out_of_range("assemblyFilter: " + std::to_string(int(filter)));
}

std::string RoomOfFile(std::string_view file) {
    bool isTest = false;
    return std::string(FolderOf(file, isTest));
}

std::string AssemblyOfFile(std::string_view file) {
    bool isTest = false;
    std::string room(FolderOf(file, isTest));
    // Dashes keep a nested room from adding dotted parts: "tests/board/power/x.cpp" becomes
    // "com.korvanegames.board-power.tests", which MatchesFilter counts as 4.
    std::ranges::replace(room, '/', '-');
    return std::string(packages) + room + (isTest ? ".tests" : "");
}
