#include "commands.h"

#include "foundation/records/choice_names.h"
#include "foundation/records/json.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"

#include <algorithm>
#include <cstdio>
#include <numeric>
#include <stdexcept>

std::string ToText(const RestOfLine& rest) { return rest.text; }

bool FromText(std::string_view text, RestOfLine& rest) {
    rest.text = text;
    return true;
}

void PrintLine(std::string_view line) {
    std::printf("%.*s\n", int(line.size()), line.data());
    std::fflush(stdout);
}

namespace {
bool IsRest(const MemberType& type) { return &type == &memberType<RestOfLine>; }
bool IsOptional(const MemberType& type) { return type.kind == MemberType::Optional; }

// Edit distance: how many characters must be changed, added or removed.
int EditDistance(std::string_view a, std::string_view b) {
    std::vector<int> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 0; i < a.size(); ++i) {
        int diagonal = std::exchange(row[0], int(i) + 1);
        for (std::size_t j = 0; j < b.size(); ++j) {
            const int change = diagonal + ((a[i] | 32) != (b[j] | 32));
            diagonal = row[j + 1];
            row[j + 1] = std::min({change, diagonal + 1, row[j] + 1});
        }
    }
    return row.back();
}
}  // namespace

// ---------------------------------------------------------------- words
static Json ValueOf(const std::string& word, const MemberType& type) {
    if (type.kind == MemberType::Optional) return ValueOf(word, *type.elementType);
    if (const auto number = ReadNumber<double>(word); number && type.kind == MemberType::Number)
        return *number;
    if (type.kind == MemberType::Boolean && (word == "true" || word == "false"))
        return word == "true";
    return word;
}

std::string ReadWord(const std::string& word, const MemberType& type, void* value) {
    std::vector<std::string> problems;
    JsonSerializer::FromTree(ValueOf(word, type), type, value, problems);
    return problems.empty() ? "" : problems[0];
}

CommandWords::CommandWords(const std::vector<CommandArgument>& arguments, std::string_view line)
    : arguments_(arguments), line_(line) {
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (line[i] == ' ') continue;
        Word word{.start = i};
        bool quoted = false;
        for (; i < line.size() && (quoted || line[i] != ' '); ++i) {
            if (line[i] == '"')
                quoted = !quoted;
            else if (quoted && line[i] == '\\' && i + 1 < line.size())
                word.text += line[++i];
            else if (!quoted && line[i] == '=' && word.name.empty() &&
                     std::ranges::any_of(arguments,
                                         [&](auto& known) { return known.name == word.text; }))
                word.name = std::exchange(word.text, {});
            else
                word.text += line[i];
        }
        if (quoted) problem_ = "a quote isn't closed";
        words_.push_back(std::move(word));
    }
}

// The word given as "name=…", or else the first word without a name.
CommandWords::Word* CommandWords::Next(const char* name) {
    const auto named = std::ranges::find(words_, name, &Word::name);
    if (named != words_.end()) return &*named;
    const auto next = std::ranges::find(words_, "", &Word::name);
    return next == words_.end() ? nullptr : &*next;
}

void CommandWords::Read(const MemberType& type, void* value) {
    const char* const name = arguments_[argument_++].name;
    if (!problem_.empty()) return;
    Word* const word = Next(name);
    if (!word) {
        if (!IsOptional(type)) problem_ = Format("\"{0}\" is missing", name);
        return;
    }
    if (IsRest(IsOptional(type) ? *type.elementType : type)) {
        void* const rest = IsOptional(type) ? type.add(value, name) : value;
        static_cast<RestOfLine*>(rest)->text = line_.substr(word->start);
        return words_.clear();
    }
    if (const std::string wrong = ReadWord(word->text, type, value); !wrong.empty())
        problem_ = Format("\"{0}\" can't be \"{1}\": {2}", name, word->text, wrong);
    words_.erase(words_.begin() + (word - words_.data()));
}

std::string CommandWords::Problem() const {
    if (!problem_.empty() || words_.empty()) return problem_;
    return Format("\"{0}\" is an unexpected argument", words_[0].text);
}

// ---------------------------------------------------------------- commands
void Commands::AddCommand(Command command) {
    if (command.arguments.size() != command.types.size())
        throw std::logic_error(
            command.name + " describes " + std::to_string(command.arguments.size()) +
            " arguments, but its function takes " + std::to_string(command.types.size()));
    const auto place = std::ranges::lower_bound(commands_, command.name, {}, &Command::name);
    if (place != commands_.end() && place->name == command.name)
        throw std::logic_error("There is already a command " + command.name);
    commands_.insert(place, std::move(command));
}

const Commands::Command* Commands::Find(std::string_view name) const {
    const auto found = std::ranges::lower_bound(commands_, name, {}, &Command::name);
    return found != commands_.end() && found->name == name ? &*found : nullptr;
}

std::string Commands::NearestTo(std::string_view name) const {
    std::vector<std::pair<int, std::string_view>> near;
    for (const Command& command : commands_) {
        const int distance =
            command.name.find(name) != command.name.npos ? 0 : EditDistance(name, command.name);
        if (distance <= int(name.size()) / 3 + 1) near.emplace_back(distance, command.name);
    }
    std::ranges::sort(near);
    std::string names;
    for (std::size_t i = 0; i < near.size() && i < 3; ++i) {
        names += names.empty() ? "" : ", ";
        names += near[i].second;
    }
    return names;
}

Routine Commands::Run(std::string_view line) {
    failure_.clear();
    line.remove_prefix(std::min(line.find_first_not_of(' '), line.size()));
    const std::string_view name = line.substr(0, line.find(' '));
    const Command* const command = Find(name);
    if (!command) {
        const std::string near = NearestTo(name);
        Fail(Format("There is no command \"{0}\"{1}{2}", name,
                    near.empty() ? "" : "; similar: ", near));
        return {};
    }
    CommandWords words(command->arguments, line.substr(name.size()));
    std::string problem;
    Routine work = command->call(words, problem);
    if (!problem.empty()) Fail(Format("{0}: {1}", name, problem));
    return work;
}

void Commands::Fail(std::string message) {
    if (failure_.empty()) failure_ = std::move(message);  // the first failure wins
}

// The values to suggest for an argument; empty if they aren't known.
static std::vector<std::string> OptionsOf(const CommandArgument& argument, const MemberType& type) {
    if (argument.options) return argument.options();
    std::vector<std::string> names;
    FindChoice((IsOptional(type) ? *type.elementType : type).names,
               [&](std::string_view name, auto) {
                   names.emplace_back(name);
                   return false;
               });
    return names;
}

std::string Commands::Describe() const {
    std::string lines;
    for (const Command& command : commands_) {
        lines += command.name;
        for (std::size_t i = 0; i < command.arguments.size(); ++i) {
            const CommandArgument& argument = command.arguments[i];
            lines += Format(IsOptional(*command.types[i]) ? " [{0}]" : " {0}", argument.name);
            const char* before = "(";
            for (const std::string& option : OptionsOf(argument, *command.types[i])) {
                lines += before + option;
                before = ", ";
            }
            if (*before == ',') lines += ')';
        }
        lines += "  // " + command.description + "\n";
    }
    return lines;
}
