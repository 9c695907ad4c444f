#include "Composition.h"

#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

#include <cmath>
#include <set>

namespace {
std::string Joined(const std::vector<std::string>& names) {
    std::string text;
    for (const std::string& name : names) text += (text.empty() ? "" : ", ") + name;
    return text.empty() ? "none" : text;
}

void RemoveAll(std::string& text, std::string_view part) {
    for (auto at = text.find(part); at != text.npos; at = text.find(part, at))
        text.erase(at, part.size());
}
}  // namespace

static void RegisterClasses(const ModuleList& modules) {
    static std::set<void (*)()> registered;
    for (const auto* list : {&modules.resolveOrder, &modules.onDemand, &modules.standIns})
        for (const Module& module : *list)
            if (module.registersClasses && registered.insert(module.registersClasses).second)
                module.registersClasses();
}

void Register(Container& container, const ModuleList& modules) {
    RegisterClasses(modules);
    for (const auto* list : {&modules.resolveOrder, &modules.onDemand, &modules.standIns})
        for (const Module& module : *list)
            if (module.registers) module.registers(container);
}

CompositionReport Compose(DIContainer& container, const ModuleList& modules,
                          const std::function<void(DIConfiguration&)>& bind) {
    Register(container, modules);
    bind(container.Configuration());

    container.Resolver().BeginResolveBatch();
    for (const Module& module : modules.resolveOrder)
        if (Producer* producer = container.Find(module.name))
            container.Resolver().Resolve(*producer);
    CompositionReport report = ReportOn(container, modules);
    container.Resolver().EndResolveBatch();
    return report;
}

CompositionReport ReportOn(DIContainer& container, const ModuleList& modules) {
    CompositionReport report;
    for (const Producer* one : container.Resolver().Products())
        if (one->object) report.built.push_back({one->name, one->milliseconds});
    for (const auto* list : {&modules.resolveOrder, &modules.onDemand, &modules.standIns})
        for (const Module& module : *list)
            if (!container.Find(module.name)) report.missing.emplace_back(module.name);
    for (const Producer& one : container.GetAllProducers())
        if (one.state == Producer::State::Waiting) report.neverBuilt.push_back(one.name);
    return report;
}

std::string CompositionReport::Text() const {
    std::string text = "Built, in this order:\n";
    for (const Built& one : built)
        text += Format("  {0} {1} ms\n", one.name, std::round(one.milliseconds * 10) / 10);
    return text + Format("Missing: {0}\nRegistered, never built: {1}\n", Joined(missing),
                         Joined(neverBuilt));
}

std::string ShortConstructionTimes(const std::map<std::string, int>& times) {
    std::string text = JsonSerializer::Encode(times);
    for (const char* part :
         {"SystemBuilder", "SystemComposer", "System", "Builder", "a", "e", "i", "o", "u"})
        RemoveAll(text, part);
    return text;
}
