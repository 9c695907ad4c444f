#include "platform.h"

#include "foundation/text/format.h"
#include "system_language.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <ifaddrs.h>
#include <net/if.h>
#include <optional>
#include <sys/utsname.h>
#include <thread>

namespace fs = std::filesystem;

namespace {
std::string FirstLine(const fs::path& file) {
    std::string line;
    std::getline(std::ifstream(file), line);
    return line;
}

// Finds "Name: 123 kB" or NAME="123" in a file, and returns what follows the name.
std::string ValueIn(const fs::path& file, std::string_view name) {
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (!line.starts_with(name)) continue;
        line.erase(0, name.size());
        std::erase(line, '"');
        return line;
    }
    return {};
}

int Megabytes(std::string_view name) {
    return int(std::atoll(ValueIn("/proc/meminfo", name).c_str()) / 1024);
}

std::string OperatingSystem() {
    utsname kernel{};
    uname(&kernel);
    return std::string(kernel.sysname) + " " + kernel.release + " (" +
           ValueIn("/etc/os-release", "PRETTY_NAME=") + ")";
}

std::string Locale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value) return value;
    return {};
}

// The zone's name is the end of the path that /etc/localtime leads to.
std::string TimeZone() {
    if (const char* value = std::getenv("TZ"); value && *value) return value + (*value == ':');
    std::error_code none;
    const std::string file = fs::weakly_canonical("/etc/localtime", none);
    const std::string_view folder = "/zoneinfo/";
    const std::size_t at = file.rfind(folder);
    return at == file.npos ? "UTC" : file.substr(at + folder.size());
}

std::optional<float> Battery() {
    std::error_code none;
    for (const auto& supply : fs::directory_iterator("/sys/class/power_supply", none))
        if (FirstLine(supply.path() / "type") == "Battery" &&
            FirstLine(supply.path() / "scope") != "Device")  // not that of a mouse
            return float(std::atof(FirstLine(supply.path() / "capacity").c_str())) / 100;
    return {};
}

std::string ProcessorName() {
    const std::string name = ValueIn("/proc/cpuinfo", "model name");
    return name.substr(std::min(name.find_first_not_of("\t :"), name.size()));
}

std::string EnvironmentVariable(const char* name, const std::string& otherwise) {
    const char* const value = std::getenv(name);
    return value && *value ? value : otherwise;
}

// Desktops store the path in a file, because the folder's name depends on the language.
std::string PicturesFolder() {
    const std::string home = EnvironmentVariable("HOME", "/");
    std::ifstream folders(EnvironmentVariable("XDG_CONFIG_HOME", home + "/.config") +
                          "/user-dirs.dirs");
    constexpr std::string_view start = "XDG_PICTURES_DIR=\"", inHome = "$HOME";
    for (std::string line; std::getline(folders, line);) {
        if (!line.starts_with(start)) continue;
        const std::string folder = line.substr(start.size(), line.rfind('"') - start.size());
        return folder.starts_with(inHome) ? home + folder.substr(inHome.size()) : folder;
    }
    return home + "/Pictures";
}

Network ReachableNetwork() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return Network::None;
    Network found = Network::None;
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        const bool leads =
            one->ifa_addr && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK) &&
            (one->ifa_addr->sa_family == AF_INET || one->ifa_addr->sa_family == AF_INET6);
        if (!leads) continue;
        // Names of mobile modems begin with "ww", as in "wwan0".
        if (!std::string_view(one->ifa_name).starts_with("ww")) found = Network::Local;
        if (found == Network::None) found = Network::Carrier;
    }
    freeifaddrs(all);
    return found;
}
}  // namespace

void SetLocale(HostFacts& facts, std::string_view locale) {
    locale = locale.substr(0, locale.find_first_of(".@"));
    const std::size_t end = std::min(locale.find('_'), locale.size());
    if (end < 2 || locale == "POSIX") return;
    facts.language = locale.substr(0, end);
    if (end < locale.size()) facts.country = locale.substr(end + 1);
}

std::string ChooseLanguage(HostFacts& facts, std::string_view code) {
    std::string locale(code);
    std::ranges::replace(locale, '-', '_');
    const std::size_t end = std::min(locale.find('_'), locale.size());
    for (std::size_t i = 0; i < locale.size(); ++i)
        locale[i] = char(i < end ? std::tolower(locale[i]) : std::toupper(locale[i]));
    if (const auto script = locale.find("_HAN"); script != locale.npos)  // "zh_HANS", "zh_HANT_HK"
        locale.replace(script, 5,
                       locale.size() > script + 5 ? ""
                       : locale.ends_with('T')    ? "_TW"
                                                  : "_CN");
    const std::string language = locale.substr(0, end);
    if (language != "zh" && SystemLanguageOf(language, "") == SystemLanguage::Unknown)
        return Format("There is no language \"{0}\". These are known: {1}", code, KnownLanguages());
    SetLocale(facts, locale);
    return "";
}

void ReadMachineFacts(HostFacts& facts) {
    facts.manufacturer = FirstLine("/sys/class/dmi/id/sys_vendor");
    facts.model = FirstLine("/sys/class/dmi/id/product_name");
    facts.operatingSystem = OperatingSystem();
    facts.processor = ProcessorName();
    facts.processors = int(std::thread::hardware_concurrency());
    facts.processorSpeed =
        std::atoi(FirstLine("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq").c_str()) /
        1000;
    facts.memory = Megabytes("MemTotal:");
    facts.timeZone = TimeZone();
    SetLocale(facts, Locale());
    facts.pictures = PicturesFolder();
    UpdateMachineFacts(facts);
}

void UpdateMachineFacts(HostFacts& facts) {
    facts.freeMemory = Megabytes("MemAvailable:");
    const std::optional<float> battery = Battery();
    facts.hasBattery = battery.has_value();
    facts.battery = battery.value_or(1);
    facts.network = ReachableNetwork();
}
