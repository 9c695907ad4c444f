// Operations without parameters that developers may run by name, for what deserves no command of
// its own.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class NamedOperations {
public:
    // The result is shown as text; without one there is nothing to show.
    using Call = std::function<std::optional<std::string>()>;
    enum class Refusal { TakesParameters, NeedsObject };

    void Add(std::string nameSpace, std::string type, std::string method, Call call);
    // An operation that exists and can't be run this way, so that the answer says why.
    void Add(std::string nameSpace, std::string type, std::string method, Refusal refusal);

    // The namespace "null" fits any. Throws if the names don't lead to one operation.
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
