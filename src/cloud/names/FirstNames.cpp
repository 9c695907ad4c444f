/*
 * Reads the list of first names from a file and looks up the gender that belongs to a name. The
 * first call reads the file, and later ones use the same list.
 */
#include "FirstNames.h"

#include "engine/files/roots.h"
#include "foundation/files/file_system.h"
#include "foundation/text/strings.h"

#include <algorithm>

FirstName FirstName::Read(std::string_view line) {
    // "Alex f" is split at 4. Without a space, find returns npos, so min takes the whole line as
    // the name and the gender stays empty.
    const std::size_t end = std::min(line.find(' '), line.size());
    return {line.substr(0, end), Trim(line.substr(end))};
}

const std::vector<FirstName>& AllFirstNames() {
    // Static like the list, because the lines are views into this text. If the file can't be read,
    // the text is empty.
    static const std::string text =
        FileSystem::ReadAllText(fileRoots.content + "/names.txt").value_or("");
    static const std::vector<FirstName> all = [] {
        std::vector<FirstName> names;
        for (const std::string_view line : Split(Trim(text), '\n'))
            names.push_back(FirstName::Read(line));
        return names;
    }();
    return all;
}

// The spelling must match exactly, including capitals. The first entry wins if a name occurs
// twice, and an unknown name gives an empty result.
std::string_view GenderOfName(std::string_view name) {
    const auto known = std::ranges::find(AllFirstNames(), name, &FirstName::name);
    return known == AllFirstNames().end() ? "" : known->gender;
}
