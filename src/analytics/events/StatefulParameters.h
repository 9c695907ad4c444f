// The registered parameters of the global state.
#pragma once
#include "IAnalytics.h"
#include "ParameterValue.h"

#include <deque>
#include <functional>
#include <vector>

class StatefulParameters {
public:
    // Throws if the name is taken. The parameter stays registered while the connection is kept.
    Connection Register(const IStatefulParameter& parameter);
    std::vector<const IStatefulParameter*> All() const;  // in the order of their registration

private:
    Event<std::vector<const IStatefulParameter*>&> collect_;  // each parameter adds itself
};

// The parameters of a module, each with a function that reads it:
//   parameters_.Add("UserLives", [this] { return ParameterValue{lives_.Lives()}; });
class ComputedParameters {
public:
    using Value = std::function<ParameterValue()>;

    explicit ComputedParameters(IAnalytics& analytics) : analytics_(analytics) {}
    void Add(const char* name, Value value) {
        const IStatefulParameter& added = all_.emplace_back(name, std::move(value));
        registered_.push_back(analytics_.Register(added));
    }

private:
    struct Parameter final : IStatefulParameter {
        Parameter(const char* name, Value value) : name(name), value(std::move(value)) {}
        std::string GetName() const override { return name; }
        ParameterValue GetValue() const override { return value(); }
        const char* name;
        Value value;
    };

    IAnalytics& analytics_;
    std::deque<Parameter> all_;
    std::vector<Connection> registered_;
};
