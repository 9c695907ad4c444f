#include "link_scheme.h"

#include "engine/files/roots.h"
#include "engine/notices/start_detached.h"
#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <string_view>

namespace {
// Writes a word of a command as desktop entries need it, with quotes only if necessary: outside of
// the large desktops, links are opened by a script that takes quotes as part of the name.
std::string Quoted(const std::string& word) {
    const auto isPlain = [](unsigned char c) {
        return std::isalnum(c) || std::string_view("/._-+:").contains(char(c));
    };
    if (!word.empty() && std::ranges::all_of(word, isPlain)) return word;
    std::string quoted = "\"";
    for (const char c : word) {
        if (c == '"' || c == '`' || c == '$') quoted += "\\\\";  // entries need two backslashes
        if (c == '\\') quoted += "\\\\\\";
        if (c == '%') quoted += '%';
        quoted += c;
    }
    return quoted + '"';
}

// The command of an entry, as in "/opt/game --link %u".
std::string_view CommandOf(std::string_view entry) {
    for (const std::string_view line : Split(entry, '\n'))
        if (line.starts_with("Exec=")) return line.substr(line.find('=') + 1);
    return "";
}

// True if the command's program exists. False if its path has characters that Quoted escapes.
bool HasProgram(std::string_view command) {
    const auto words = SplitWords(command, command.starts_with('"') ? '"' : ' ');
    return !words.empty() && FileSystem::FileExists(std::string(words[0]));
}

std::string FolderOfUserData() {
    const char* const data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return data;
    const std::string home = HomeFolder();
    return home.empty() ? home : home + "/.local/share";
}
}  // namespace

bool WriteDesktopEntry(const std::string& folder, const std::string& title,
                       const std::string& scheme, const std::vector<std::string>& command) {
    const std::string file = Format("{0}/applications/{1}.desktop", folder, scheme);
    const std::string old = FileSystem::ReadAllText(file).value_or("");
    const std::string_view known = CommandOf(old);
    const bool opensUsualGame = HasProgram(known) && !known.contains(" --data ") &&
                                FileSystem::DirectoryExists(Format("{0}/{1}", folder, scheme));
    if (opensUsualGame && Contains(command, "--data")) return false;
    std::string run;
    for (const std::string& word : command) run += Quoted(word) + " ";
    const std::string entry = Format(
        "[Desktop Entry]\nType=Application\nName={0}\nExec={1}--link %u\nNoDisplay=true\n"
        "Icon={2}/icon.png\nStartupWMClass={3}\nMimeType=x-scheme-handler/{3};\n",
        title, run, fileRoots.content, scheme);
    return entry != old && FileSystem::WriteAllBytes(file, entry).has_value();
}

void RegisterLinkScheme(const std::string& title, const std::string& scheme,
                        const std::vector<std::string>& command) {
    const std::string folder = FolderOfUserData();
    if (!folder.empty() && WriteDesktopEntry(folder, title, scheme, command))
        StartDetached({"xdg-mime", "default", scheme + ".desktop", "x-scheme-handler/" + scheme});
}
