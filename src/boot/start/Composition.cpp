#include "Composition.h"

#include "foundation/records/json_text.h"
#include "foundation/text/strings.h"

#include <cmath>

namespace {
std::string NamesOrNone(const std::vector<std::string>& names) {
    return names.empty() ? "none" : Joined(names);
}
}  // namespace

CompositionReport Compose(DIContainer& container, BuildingOrder order) {
    std::map<std::string_view, Producer*> offeringNothing;
    for (Producer& one : container.GetAllProducers())
        if (one.outputs.empty()) offeringNothing[one.name] = &one;

    DIResolver& resolver = container.Resolver();
    resolver.BeginResolveBatch();
    for (const std::string_view name : order)
        if (Producer* const module = container.Find(name)) resolver.Resolve(*module);
    for (const auto& [name, module] : offeringNothing) resolver.Resolve(*module);
    CompositionReport report = ReportOn(container, order);
    resolver.EndResolveBatch();
    return report;
}

CompositionReport ReportOn(DIContainer& container, BuildingOrder order) {
    CompositionReport report;
    for (const Producer* one : container.Resolver().Products())
        if (one->object) report.built.push_back({one->name, one->milliseconds});
    for (const std::string_view name : order)
        if (!container.Find(name)) report.missing.emplace_back(name);
    for (const Producer& one : container.GetAllProducers())
        if (one.state == Producer::State::Waiting) report.neverBuilt.push_back(one.name);
    return report;
}

std::string CompositionReport::Text() const {
    std::string text = "Built, in this order:\n";
    for (const Built& one : built)
        text += Format("  {0} {1} ms\n", one.name, std::round(one.milliseconds * 10) / 10);
    return text + Format("Missing: {0}\nRegistered, never built: {1}\n", NamesOrNone(missing),
                         NamesOrNone(neverBuilt));
}

std::string ShortConstructionTimes(const std::map<std::string, int>& times) {
    std::string text = JsonSerializer::Encode(times);
    for (const char* part :
         {"SystemBuilder", "SystemComposer", "System", "Builder", "a", "e", "i", "o", "u"})
        RemoveAll(text, part);
    return text;
}
