#include "link_scheme.h"

#include "engine/files/roots.h"
#include "engine/notices/start_detached.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"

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

std::string FolderOfEntries() {
    const char* const data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return std::string(data) + "/applications";
    const std::string home = HomeFolder();
    return home.empty() ? home : home + "/.local/share/applications";
}
}  // namespace

bool WriteDesktopEntry(const std::string& folder, const std::string& title,
                       const std::string& scheme, const std::vector<std::string>& command) {
    std::string run;
    for (const std::string& word : command) run += Quoted(word) + " ";
    const std::string entry = Format(
        "[Desktop Entry]\nType=Application\nName={0}\nExec={1}--link %u\nNoDisplay=true\n"
        "Icon={2}/icon.png\nStartupWMClass={3}\nMimeType=x-scheme-handler/{3};\n",
        title, run, fileRoots.content, scheme);
    const std::string file = Format("{0}/{1}.desktop", folder, scheme);
    if (FileSystem::ReadAllText(file).value_or("") == entry) return false;
    return FileSystem::WriteAllBytes(file, entry).has_value();
}

void RegisterLinkScheme(const std::string& title, const std::string& scheme,
                        const std::vector<std::string>& command) {
    const std::string folder = FolderOfEntries();
    if (!folder.empty() && WriteDesktopEntry(folder, title, scheme, command))
        StartDetached({"xdg-mime", "default", scheme + ".desktop", "x-scheme-handler/" + scheme});
}
