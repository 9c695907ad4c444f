#include "link_scheme.h"

#include "foundation/files/file_system.h"
#include "foundation/text/format.h"

#include <cstdlib>
#include <fcntl.h>
#include <spawn.h>
#include <unistd.h>

namespace {
// A word of a command as desktop entries have it.
std::string Quoted(const std::string& word) {
    std::string quoted = "\"";
    for (const char c : word) {
        if (c == '"' || c == '`' || c == '$') quoted += "\\\\";  // once for the entry, once for "
        if (c == '\\') quoted += "\\\\\\";
        if (c == '%') quoted += '%';
        quoted += c;
    }
    return quoted + '"';
}

std::string FolderOfEntries() {
    const char* const data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return std::string(data) + "/applications";
    const char* const home = std::getenv("HOME");
    return home && *home ? std::string(home) + "/.local/share/applications" : "";
}

void Start(std::vector<std::string> words) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t silence;
    posix_spawn_file_actions_init(&silence);
    for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO})
        posix_spawn_file_actions_addopen(&silence, stream, "/dev/null", O_RDWR, 0);
    pid_t process = 0;
    posix_spawnp(&process, arguments[0], &silence, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&silence);
}
}  // namespace

bool WriteDesktopEntry(const std::string& folder, const std::string& title,
                       const std::string& scheme, const std::vector<std::string>& command) {
    std::string run;
    for (const std::string& word : command) run += Quoted(word) + " ";
    const std::string entry = Format(
        "[Desktop Entry]\nType=Application\nName={0}\nExec={1}--link %u\nNoDisplay=true\n"
        "MimeType=x-scheme-handler/{2};\n",
        title, run, scheme);
    const std::string file = Format("{0}/{1}.desktop", folder, scheme);
    if (FileSystem::ReadAllText(file).value_or("") == entry) return false;
    return FileSystem::WriteAllBytes(file, entry).has_value();
}

void OpenLinksOf(const std::string& title, const std::string& scheme,
                 const std::vector<std::string>& command) {
    const std::string folder = FolderOfEntries();
    if (!folder.empty() && WriteDesktopEntry(folder, title, scheme, command))
        Start({"xdg-mime", "default", scheme + ".desktop", "x-scheme-handler/" + scheme});
}
