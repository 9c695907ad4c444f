// What people of the town say, they say in five languages. Where one is missing they speak English.
#pragma once
#include "foundation/collections/contains.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "service/Said.h"

class TalkCheck {
public:
    static std::vector<std::string> Faults(const std::string& content) {
        std::vector<std::string> faults;
        for (const char* const file : {"Service/talk.txt", "Service/teams.txt"}) {
            const std::string text = FileSystem::ReadAllText(content + "/" + file).value_or("");
            int line = 0;
            for (const std::string_view row : Split(Trim(text), '\n')) {
                ++line;
                if (IsOccasion(row)) continue;
                const auto said = Split(row, '|');
                if (said.size() != std::tuple_size_v<Said> || Contains(said, std::string_view()))
                    faults.push_back(Format("{0}, line {1}: {2} languages expected", file, line,
                                            std::tuple_size_v<Said>));
            }
        }
        return faults;
    }

private:
    // "weather", above what is said about it.
    static bool IsOccasion(std::string_view row) {
        return !row.empty() &&
               std::ranges::all_of(row, [](char letter) { return letter >= 'a' && letter <= 'z'; });
    }
};
