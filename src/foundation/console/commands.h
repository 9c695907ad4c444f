// The commands that people, tests and benchmarks run by name, with arguments:
//
//   commands.Add("Inventory.Give", "Give inventory items",
//                {{"itemType", ItemKeys}, {"amount", Amounts}},
//                [this](std::string itemType, int amount) { … });
//
// The argument types come from the function. A std::optional may be left out; a RestOfLine takes
// the rest of the line as it is. A command that returns a Routine lasts until that has ended.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/records/members.h"

#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

struct CommandArgument {
    const char* name;
    // Suggested values, computed when they are shown. An enum needs none: its names are suggested.
    std::function<std::vector<std::string>()> options = {};
};

// A last argument that may contain quotes and spaces, such as a JSON document.
struct RestOfLine {
    std::string text;
};
std::string ToText(const RestOfLine& rest);
bool FromText(std::string_view text, RestOfLine& rest);

// Reads a value of this type from a typed word. Returns what is wrong, or an empty string.
std::string ReadWord(const std::string& word, const MemberType& type, void* value);

// Turns the words after a command's name into the function's arguments.
class CommandWords {
public:
    CommandWords(const std::vector<CommandArgument>& arguments, std::string_view line);

    void Read(const MemberType& type, void* value);
    // Call this after reading all arguments. Returns what is wrong, or an empty string.
    std::string Problem() const;

private:
    struct Word {
        std::string name, text;  // "seed" and "7" in "seed=7"; most have no name
        std::size_t start = 0;   // offset in the line
    };
    Word* Next(const char* name);

    const std::vector<CommandArgument>& arguments_;
    std::string_view line_;
    std::vector<Word> words_;
    std::size_t argument_ = 0;
    std::string problem_;
};

class Commands {
public:
    // Throws if the name is already taken, or if the number of arguments isn't that of the
    // function.
    template <class Function> void Add(std::string name, std::string description,
                                       std::vector<CommandArgument> arguments, Function function) {
        AddAs(std::move(name), std::move(description), std::move(arguments), std::move(function),
              &Function::operator());
    }
    template <class Function>
    void Add(std::string name, std::string description, Function function) {
        Add(std::move(name), std::move(description), {}, std::move(function));
    }

    // Starts a command. Run the result to its end, then check Failure(): empty means success.
    Routine Run(std::string_view line);
    // Marks the current command as failed: "return commands.Fail(…)". The message is one sentence.
    void Fail(std::string message);
    const std::string& Failure() const { return failure_; }

    // Every command with its arguments and suggestions, a line each, sorted by name.
    std::string Describe() const;

private:
    using Call = std::function<Routine(CommandWords&, std::string& problem)>;

    struct Command {
        std::string name, description;
        std::vector<CommandArgument> arguments;
        std::vector<const MemberType*> types;
        Call call;
    };

    template <class Function, class Result, class Owner, class... Arguments>
    void AddAs(std::string name, std::string description, std::vector<CommandArgument> arguments,
               Function function, Result (Owner::*)(Arguments...) const) {
        AddCommand(
            {std::move(name),
             std::move(description),
             std::move(arguments),
             {&memberType<std::decay_t<Arguments>>...},
             [function = std::move(function)](CommandWords& words,
                                              std::string& problem) -> Routine {
                 std::tuple<std::decay_t<Arguments>...> values;
                 std::apply(
                     [&](auto&... value) { (words.Read(MemberTypeFor(value), &value), ...); },
                     values);
                 problem = words.Problem();
                 if (!problem.empty()) return {};
                 if constexpr (std::is_same_v<Result, Routine>)
                     return std::apply(function, std::move(values));
                 else
                     return std::apply(function, std::move(values)), Routine();
             }});
    }

    template <class T> static const MemberType& MemberTypeFor(const T&) { return memberType<T>; }

    void AddCommand(Command command);
    const Command* Find(std::string_view name) const;
    std::string NearestTo(std::string_view name) const;

    std::vector<Command> commands_;  // sorted by name
    std::string failure_;
};

// Prints a line of a command's output to standard output.
void PrintLine(std::string_view line);
