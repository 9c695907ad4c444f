// Writes what is known of the levels of a database: level_references CONTENT main OUT.json
//
// What can't be read is told, and the rest is written: such a level fails when somebody plays it.
#include "board/game/RuntimeGameBoardFactory.h"
#include "engine/files/roots.h"
#include "engine/node/content_check.h"
#include "foundation/files/file_system.h"
#include "foundation/records/json_serializer.h"
#include "level/databases/LevelAssetDatabase.h"
#include "level/databases/LevelAssetDatabaseWithSources.h"

#include <cstdio>

static void Write(const std::string& database, const std::string& file) {
    Templates templates(ReadFilesBelow(fileRoots.content));
    const auto* const sources =
        templates.FindData<LevelAssetDatabaseWithSources>("LevelDatabases/" + database);
    if (!sources) throw std::runtime_error("There is no level database " + database);
    std::vector<std::string> problems;
    const auto references = MakeReferences(*sources, ReadLevelFile, problems);
    for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
    const auto written = FileSystem::WriteAllBytes(file, JsonSerializer::Encode(references));
    if (!written) throw std::runtime_error(written.error());
}

int main(int count, char** words) {
    if (count != 4) return std::fputs("level_references CONTENT DATABASE OUT.json\n", stderr), 1;
    fileRoots.content = words[1];
    RegisterBoard();
    try {
        Write(words[2], words[3]);
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
