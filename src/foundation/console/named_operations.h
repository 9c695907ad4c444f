// Operations without parameters that developers can run by name, for things that don't deserve a
// command of their own.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class NamedOperations {
public:
    // Returns a text to show, if there is one.
    using Call = std::function<std::optional<std::string>()>;
    enum class Refusal { TakesParameters, NeedsObject };

    void Add(std::string nameSpace, std::string type, std::string method, Call call);
    // Registers an operation that can't be run this way, so that the error can say why.
    void Add(std::string nameSpace, std::string type, std::string method, Refusal refusal);

    // The namespace "null" matches any. Throws unless exactly one operation matches and can be run.
    std::optional<std::string> ExecuteMethod(std::string_view nameSpace, std::string_view type,
                                             std::string_view method) const;

private:
    struct Operation {
        std::string nameSpace, type, method;
        Call call;
        Refusal refusal = Refusal::TakesParameters;
    };
    std::vector<Operation> operations_;
};
