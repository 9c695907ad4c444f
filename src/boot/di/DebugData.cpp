#include "DebugData.h"

#include "foundation/collections/contains.h"
#include "foundation/time/clock.h"

#include <algorithm>

namespace {
double MillisecondsSince(double start) { return (RealTime() - start) * 1000; }

void AddOnce(std::vector<ProducerDebugData*>& list, ProducerDebugData& one) {
    if (!Contains(list, &one)) list.push_back(&one);
}
}  // namespace

DebugDataBuilder::DebugDataBuilder(DIResolver& resolver) {
    connections_.push_back(
        resolver.ResolveBatchStarted.Connect([this] { root_.start = RealTime(); }));
    connections_.push_back(resolver.ResolveBatchEnded.Connect(
        [this] { root_.resolveTime = MillisecondsSince(root_.start); }));
    connections_.push_back(resolver.PreResolveStep.Connect([this](ResolveStep&) { BeforeStep(); }));
    connections_.push_back(
        resolver.PostResolveStep.Connect([this](ResolveStep& step) { AfterStep(step); }));
}

void DebugDataBuilder::BeforeStep() {
    top_ = top_->children.emplace_back(std::make_unique<ResolveStepDebugData>(top_)).get();
    top_->start = RealTime();
}

void DebugDataBuilder::AfterStep(const ResolveStep& step) {
    ResolveStepDebugData& node = *std::exchange(top_, top_->parent);
    node.resolveTime = MillisecondsSince(node.start);
    if (!step.producer) return;
    ProducerDebugData& data = DataOf(step.producer);
    node.producerDebugData = &data;
    (top_ == &root_ ? data.resolvedExplicitly : data.resolvedImplicitly) = true;
    if (step.constructed) data.constructionTime = step.producer->milliseconds;
    if (!step.consumer) return;
    ProducerDebugData& consumer = DataOf(step.consumer);
    AddOnce(consumer.dependencies, data);
    AddOnce(data.consumers, consumer);
}

ProducerDebugData& DebugDataBuilder::DataOf(const Producer* producer) {
    const auto found = std::ranges::find(producers_, producer, &ProducerDebugData::producer);
    return found == producers_.end() ? producers_.emplace_back(producer) : *found;
}
