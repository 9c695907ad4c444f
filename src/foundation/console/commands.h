// The commands that people, tests and benchmarks give the program, by name and with arguments:
//
//   commands.Add("Inventory.Give", "Give inventory items",
//                {{"itemType", ItemKeys}, {"amount", Amounts}},
//                [this](std::string itemType, int amount) { … });
//
// The types of the arguments come from the function. Those with a std::optional may be left out, a
// RestOfLine takes the line as it stands. A function that returns a Routine has ended when that
// has.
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
    // Suggestions, asked for when they are shown. The names of an enumeration need none.
    std::function<std::vector<std::string>()> options = {};
};

// A last argument with quotes, blanks and all, such as a document.
struct RestOfLine {
    std::string text;
};
std::string ToText(const RestOfLine& rest);
bool FromText(std::string_view text, RestOfLine& rest);

// A typed word as a value of any type that can be written as one. Says what is wrong with it, or
// nothing.
std::string ReadWord(const std::string& word, const MemberType& type, void* value);

// The words behind a command's name, on their way into the function's arguments.
class CommandWords {
public:
    CommandWords(const std::vector<CommandArgument>& arguments, std::string_view line);

    void Read(const MemberType& type, void* value);
    // What is wrong, now that all arguments are read; empty if nothing is.
    std::string Problem() const;

private:
    struct Word {
        std::string name, text;  // the name of "seed=7"
        std::size_t start = 0;   // in the line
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
    // A name that is there already is an error.
    template <class Function> void Add(std::string name, std::string description,
                                       std::vector<CommandArgument> arguments, Function function) {
        AddAs(std::move(name), std::move(description), std::move(arguments), std::move(function),
              &Function::operator());
    }
    template <class Function>
    void Add(std::string name, std::string description, Function function) {
        Add(std::move(name), std::move(description), {}, std::move(function));
    }

    // Starts a command. What it returns must run to its end; then Failure says how it went.
    Routine Run(std::string_view line);
    // Ends the present command as failed: "return commands.Fail(…)". The message is one sentence.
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

// Prints a line for whoever gave the command, on standard output.
void PrintLine(std::string_view line);
