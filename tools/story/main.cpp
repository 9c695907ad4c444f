// Writes the list of all episodes, or tells what is wrong with them: episodes CONTENT OUT.json
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "story/episodes/authoring/EpisodeScanner.h"

#include <cstdio>

int main(int count, char** words) {
    if (count != 3) return std::fputs("episodes CONTENT OUT.json\n", stderr), 1;
    const ScannedEpisodes scanned = ScanEpisodes(words[1]);
    for (const std::string& fault : scanned.faults) std::fprintf(stderr, "%s\n", fault.c_str());
    if (!scanned.faults.empty()) return 1;
    const auto written =
        FileSystem::WriteAllBytes(words[2], JsonSerializer::Encode(scanned.database));
    if (!written) return std::fprintf(stderr, "%s\n", written.error().c_str()), 1;
}
