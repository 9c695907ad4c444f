#include "options.h"

#include "foundation/text/format.h"
#include "foundation/text/links.h"
#include "foundation/text/numbers.h"

#include <climits>
#include <optional>
#include <span>
#include <string_view>

namespace {
template <class T> bool ReadInRange(std::string_view text, T lowest, T highest, T& number) {
    const std::optional<T> read = ReadNumber<T>(text);
    number = read.value_or(number);
    return read && *read >= lowest && *read <= highest;
}

bool ReadSize(std::string_view text, Options& options) {
    const std::size_t at = text.find('x');
    options.hasSize = true;
    return at != text.npos && ReadInRange(text.substr(0, at), 1, 16384, options.width) &&
           ReadInRange(text.substr(at + 1), 1, 16384, options.height);
}

bool ReadFact(std::string_view text, Options& options) {
    const std::size_t at = text.find('=');
    if (at == text.npos || at == 0) return false;
    options.facts.emplace_back(text.substr(0, at), text.substr(at + 1));
    return true;
}

bool ReadText(std::string_view text, std::string& member) {
    member = text;
    return !text.empty();
}

// Reads "http://127.0.0.1:4711". Ignores anything after the port, such as the secret in addresses
// that older versions have printed.
bool ReadService(std::string_view text, Options& options) {
    constexpr std::string_view start = "http://127.0.0.1:";
    if (text == "none") return ReadText(text, options.service);
    const std::string_view address = text.substr(0, text.find('/', start.size()));
    const int port =
        ReadNumber<int>(address.substr(std::min(start.size(), address.size()))).value_or(0);
    return text.starts_with(start) && port > 0 && port < 65536 &&
           ReadText(address, options.service);
}

struct Option {
    std::string_view name, argument, meaning;
    bool (*read)(std::string_view argument, Options& options);
};

const Option allOptions[] = {
    {"--headless", "", "run without a window or sound; this is automatic if there is no display",
     [](auto, Options& o) { return o.headless = true; }},
    {"--frames", "N", "quit after N frames",
     [](auto text, Options& o) { return ReadInRange(text, 0, INT_MAX, o.frames.emplace()); }},
    {"--step", "SECONDS", "advance the game by SECONDS each frame, at full speed",
     [](auto text, Options& o) { return ReadInRange(text, 1e-6, 10.0, o.step.emplace()); }},
    {"--do", "\"NAME ARGUMENTS\"",
     "run a command on the main screen; repeat the option to run several, one after another",
     [](auto text, Options& o) { return ReadText(text, o.commands.emplace_back()); }},
    {"--commands", "", "list all commands", [](auto, Options& o) { return o.listCommands = true; }},
    {"--picture", "FILE.png", "save the last frame as a picture, with or without a display",
     [](auto text, Options& o) { return ReadText(text, o.pictureFile); }},
    {"--size", "WxH",
     "set the size of the window or picture; otherwise the window opens at its last size",
     ReadSize},
    {"--language", "CODE", "use this language instead of the system's, as in de or pt_BR",
     [](auto text, Options& o) { return ReadText(text, o.language); }},
    {"--seed", "N", "set the seed of all random numbers",
     [](auto text, Options& o) { return ReadInRange(text, INT_MIN, INT_MAX, o.seed.emplace()); }},
    {"--fact", "NAME=VALUE",
     "override a fact about the machine, as in notchTop=80; an unknown name prints all names; may "
     "be repeated",
     ReadFact},
    {"--data", "FOLDER",
     "keep the player's data here instead of in ~/.local/share/harbour-tailor; an empty folder "
     "starts a new player",
     [](auto text, Options& o) { return ReadText(text, o.dataFolder); }},
    {"--service", "ADDRESS",
     "use a service that is already running on this machine, at the address it printed; none: play "
     "without one",
     ReadService},
    {"--link", "ADDRESS",
     "open a link into the game, as in harbour-tailor://season-pass; if the game is already "
     "running with the same data, the link opens there",
     [](auto text, Options& o) { return ReadText(text, o.link); }},
    {"--notice", "ID", "open the game as if you had clicked the notification with this ID",
     [](auto text, Options& o) {
         o.link = "harbour-tailor://notice/" + UrlEncode(text);
         return !text.empty();
     }},
    {"--log", "", "log everything to standard error, not only warnings and errors",
     [](auto, Options& o) { return o.log = true; }},
    {"--version", "", "print the version", [](auto, Options& o) { return o.version = true; }},
    {"--help", "", "print this list", [](auto, Options& o) { return o.help = true; }},
};

bool IsOption(std::string_view word) { return word.starts_with("--"); }

const Option* FindOption(std::string_view name) {
    for (const Option& option : allOptions)
        if (option.name == name) return &option;
    return nullptr;
}
}  // namespace

std::expected<Options, std::string> Options::Read(int count, const char* const* words) {
    Options options;
    const std::span all(words, std::size_t(count));
    for (std::size_t i = 1; i < all.size(); ++i) {
        const std::string_view word = all[i];
        const std::size_t equals = word.find('=');  // "--frames=60" also works
        const std::string_view name = word.substr(0, equals);
        const Option* const option = FindOption(name);
        if (!option)
            return std::unexpected(Format("There is no option \"{0}\"; --help lists them", name));

        const bool needsMore = !option->argument.empty();
        std::optional<std::string_view> more;
        if (equals != word.npos)
            more = word.substr(equals + 1);
        else if (needsMore && i + 1 < all.size() && !IsOption(all[i + 1]))
            more = all[++i];
        if (more && !needsMore) return std::unexpected(Format("{0} takes no value", name));
        if (!more && needsMore)
            return std::unexpected(Format("{0} needs {1}", name, option->argument));
        const std::string_view argument = more.value_or("");
        if (!option->read(argument, options))
            return std::unexpected(
                name == "--service"
                    ? Format("--service needs the address that a service on this machine "
                             "has printed, or none, not \"{0}\"",
                             argument)
                    : Format("{0} needs {1}, not \"{2}\"", name, option->argument, argument));
    }
    return options;
}

std::string Options::Help() {
    std::string lines;
    for (const Option& option : allOptions) {
        std::string usage = std::string(option.name) + " " + std::string(option.argument);
        usage.resize(std::max<std::size_t>(usage.size(), 24), ' ');
        lines += Format("{0}  {1}\n", usage, option.meaning);
    }
    return lines;
}
