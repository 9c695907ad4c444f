/*
 * Stores the simple name of the flow's actual class, as typeid looks through the IFlow reference
 * to the object behind it.
 */
#include "AnalyticsContextProvider.h"

#include "foundation/records/type_name.h"

AnalyticsContextProvider::AnalyticsContextProvider(IFlowStack& flowStack)
    : changed_(flowStack.Changed.Connect(
          [this](const std::shared_ptr<IFlow>& flow, const std::shared_ptr<IFlow>&) {
              if (flow) SetCurrentContext(*flow);
          })) {}

void AnalyticsContextProvider::SetCurrentContext(const IFlow& flow) {
    context_ = SimpleNameOf(typeid(flow));
}
