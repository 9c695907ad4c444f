// Compares reading templates from an archive with reading them from files. Templates are kept once
// they have been read, so each round has new ones.
#include "engine/assets/asset_loader.h"
#include "engine/files/archive.h"
#include "engine/node/content_check.h"
#include "foundation/files/file_system.h"
#include "ratios.h"

#include <filesystem>

namespace {
const std::string folder = std::filesystem::temp_directory_path() / "archives-bench";
constexpr int screens = 20;

std::string NameOf(int screen) { return "Screen" + std::to_string(screen); }

// Each screen has thirty nodes, and most also contain a copy of the previous screen.
std::map<std::string, std::string> Screens() {
    std::map<std::string, std::string> files;
    for (int i = 0; i < screens; ++i) {
        std::string text = "{ place: { width: 900 }, children: {\n";
        if (i % 5) text += "Before: { like: \"" + NameOf(i - 1) + "\" },\n";
        for (int node = 0; node < 30; ++node)
            text += "Node" + std::to_string(node) + ": { place: { left: 24, height: 80 } },\n";
        files[NameOf(i) + ".json"] = text + "} }";
    }
    return files;
}

void ReadAll(const std::string& prefix) {
    for (int i = 0; i < screens; ++i)
        benchmark::DoNotOptimize(Templates::Current().FindOriginal(prefix + NameOf(i)));
}

void FromFiles(benchmark::State& state) {
    for (const auto& [name, text] : Screens())
        (void)FileSystem::WriteAllBytes(folder + "/" + name, text);
    for (auto _ : state) {
        const Templates templates(ReadFilesBelow(folder));
        ReadAll("");
    }
    std::filesystem::remove_all(folder);
}

// Includes opening the archive.
void FromAnArchive(benchmark::State& state) {
    const std::string file = folder + "/screens.assetbundle";
    (void)FileSystem::WriteAllBytes(file, PackArchive(Screens()));
    for (auto _ : state) {
        const Templates templates(ReadFilesBelow(folder));
        const auto archive = OpenArchive(file);
        ReadAll("screens.assetbundle/");
    }
    std::filesystem::remove_all(folder);
}

BENCHMARK(FromFiles);
BENCHMARK(FromAnArchive);
}  // namespace

const std::vector<Ratio> ratios = {
    {"templates from an archive, against the same from files", "FromAnArchive", "FromFiles", 1}};
