// Makes the sounds of all spoken lines: speech LINES.json FOLDER
#include "foundation/files/file_system.h"
#include "foundation/records/json_text.h"
#include "foundation/text/errors.h"
#include "speech.h"

#include <cstdio>
#include <exception>
#include <stdexcept>

namespace {
SpeechLines ReadLines(const std::string& file) {
    const std::string text = ValueOrThrow(FileSystem::ReadAllText(file));
    const auto document = JsonText::Parse(text, JsonText::Content);
    if (!document) throw std::runtime_error(file + ", " + document.error());
    SpeechLines lines;
    std::vector<std::string> problems;
    // Read collects all problems, but the error names only the first.
    document->Top().Read(memberType<SpeechLines>, &lines, problems);
    if (!problems.empty()) throw std::runtime_error(file + ", " + problems.front());
    return lines;
}
}  // namespace

int main(int count, char** arguments) {
    // The program's own name counts too, so 3 means two arguments.
    if (count != 3) {
        std::fputs("Usage: speech LINES.json FOLDER\n", stderr);
        return 2;
    }
    try {
        // Reading and naming come before the folder is deleted: a faulty JSON file, or two lines
        // with the same name, leave the old sounds in place. Deleting the folder then removes the
        // sounds of lines that no longer exist.
        const auto named = LinesByFileName(ReadLines(arguments[1]));
        (void)FileSystem::DeleteDirectory(arguments[2], FileSystem::Contents::DeleteToo);
        // The first file that can't be written ends the run with 1; those written before it stay.
        for (const auto& [name, line] : named)
            ValueOrThrow(FileSystem::WriteAllBytes(std::string(arguments[2]) + "/" + name,
                                                   MakeSpeech(line)));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
