#include "notice_list.h"

#include "start_detached.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <fstream>
#include <iterator>

namespace {
constexpr std::string_view shown = "shown";

std::string Escaped(const std::string& text) {
    std::string line;
    for (const char c : text) switch (c) {
            case '\\': line += "\\\\"; break;
            case '\t': line += "\\t"; break;
            case '\n': line += "\\n"; break;
            default: line += c;
        }
    return line;
}

std::string Unescaped(std::string_view line) {
    std::string text;
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (line[i] != '\\' || i + 1 == line.size()) {
            text += line[i];
            continue;
        }
        const char next = line[++i];
        text += next == 't' ? '\t' : next == 'n' ? '\n' : next;
    }
    return text;
}

bool ReadInto(std::int64_t& number, const std::string& text) {
    const char* const end = text.data() + text.size();
    return std::from_chars(text.data(), end, number).ptr == end;
}

std::vector<std::string> SplitLine(std::string_view line) {
    std::vector<std::string> parts;
    for (;;) {
        const std::size_t end = std::min(line.find('\t'), line.size());
        parts.push_back(Unescaped(line.substr(0, end)));
        if (end == line.size()) return parts;
        line.remove_prefix(end + 1);
    }
}
}  // namespace

std::vector<WaitingNotice> NoticeList::Read(const std::string& file) {
    std::vector<WaitingNotice> notices;
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        const std::vector<std::string> parts = SplitLine(line);
        if (parts.size() == 2 && parts[0] == shown) {
            std::erase_if(notices, [&](const auto& notice) { return notice.id == parts[1]; });
            continue;
        }
        WaitingNotice notice;
        if (parts.size() < 5 || !ReadInto(notice.when, parts[0])) continue;
        // Older versions of the game skip lines with a sixth part, and treat those notices as
        // shown.
        if (parts.size() > 5 && !ReadInto(notice.maxSecondsLate, parts[5])) continue;
        notice.isImportant = parts[1] == "!";
        notice.id = parts[2];
        notice.title = parts[3];
        notice.text = parts[4];
        notices.push_back(std::move(notice));
    }
    return notices;
}

bool NoticeList::Write(const std::string& file, const std::vector<WaitingNotice>& notices) {
    const std::string unfinished = file + ".new";
    {
        std::ofstream lines(unfinished, std::ios::trunc);
        for (const WaitingNotice& one : notices)
            lines << one.when << '\t' << (one.isImportant ? "!" : "") << '\t' << Escaped(one.id)
                  << '\t' << Escaped(one.title) << '\t' << Escaped(one.text)
                  << (one.maxSecondsLate > 0 ? '\t' + std::to_string(one.maxSecondsLate) : "")
                  << '\n';
        lines.flush();
        if (!lines) return false;
    }
    return std::rename(unfinished.c_str(), file.c_str()) == 0;
}

std::string NoticeList::LineOfShown(const std::string& id) {
    return std::string(shown) + '\t' + Escaped(id) + '\n';
}

bool StartNoticeProgram(const std::string& program, const std::string& dataFolder,
                        const std::vector<std::string>& game) {
    std::vector<std::string> words = {program, dataFolder};
    std::ranges::copy(game, std::back_inserter(words));
    return StartDetached(std::move(words));
}
