/*
 * Creates objects in an order that it finds by trying. Boot keeps the composers in a queue;
 * Attempt asks Resolve for each parameter and, if all are there, runs the composer and stores its
 * results, which later attempts can then use. A composer that lacks something goes to the back of
 * the queue. When the attempts run out, FindMissing works out the causes and the exception lists
 * them.
 */
#include "AutomaticBootstrapper.h"

#include "foundation/text/format.h"

#include <algorithm>

// ---------------------------------------------------------------- explicit choices
static const InjectionConfiguration::Choice* FindChoice(
    const std::vector<InjectionConfiguration::Choice>& choices, TypeId composer, TypeId type,
    bool isValue, std::size_t index) {
    // The index counts down on matches only, so index 1 skips the first matching choice and
    // returns the second.
    for (const InjectionConfiguration::Choice& one : choices)
        if (one.composer == composer && one.type == type && bool(one.value) == isValue &&
            index-- == 0)
            return &one;
    return nullptr;
}

const InjectionConfiguration::Choice* InjectionConfiguration::FindValue(TypeId composer,
                                                                        TypeId type,
                                                                        std::size_t index) const {
    return FindChoice(choices_, composer, type, true, index);
}

const InjectionConfiguration::Choice* InjectionConfiguration::FindImplementation(
    TypeId composer, TypeId type, std::size_t index) const {
    return FindChoice(choices_, composer, type, false, index);
}

// ---------------------------------------------------------------- results
void AutomaticBootstrapper::AddBuildResult(BuildResult result) {
    // The first view stands for the declared type, under which a result is found again. It must be
    // unique, and the list of views must not be empty.
    const TypeId type = result.views.front().type;
    if (FindResult(type))
        throw std::runtime_error(std::string(type.FullName()) + " is already created!");
    results_.push_back(std::move(result));
}

const BuildResult* AutomaticBootstrapper::FindResult(TypeId type) const {
    const auto found = std::ranges::find(
        results_, type, [](const BuildResult& result) { return result.views.front().type; });
    // Points into the vector, so it's valid only until the next result is added.
    return found == results_.end() ? nullptr : &*found;
}

static void* ViewOf(const BuildResult& result, TypeId type) {
    // A result can be seen as several types, each with its own address. Take the pointer stored
    // for the wanted type, since a void pointer can't be converted from one to another.
    const auto view = std::ranges::find(result.views, type, &BuildResult::View::type);
    return view == result.views.end() ? nullptr : view->object;
}

// Null if there is no object for this parameter yet.
void* AutomaticBootstrapper::Resolve(const ComposerEntry& composer, std::size_t parameter) const {
    const auto& [type, isInterface] = composer.parameters[parameter];
    // Tells parameters of the same type apart. For the types A, B, A the last one gets index 1,
    // and so the second choice that was made for A.
    const auto index = std::size_t(std::count_if(
        composer.parameters.begin(), composer.parameters.begin() + std::ptrdiff_t(parameter),
        [type](const auto& earlier) { return earlier.type == type; }));
    // Explicit choices come first, and a given value wins over a chosen implementation.
    if (const auto* const chosen = configuration_.FindValue(composer.composer, type, index))
        return chosen->value;
    if (const auto* const chosen =
            configuration_.FindImplementation(composer.composer, type, index)) {
        // Look for the declared type of the choice first, then for any result whose actual class
        // is the chosen one.
        if (const BuildResult* const result = FindResult(chosen->declared))
            return ViewOf(*result, type);
        for (const BuildResult& result : results_)
            if (*result.actual == *chosen->implementation) return ViewOf(result, type);
        // The chosen implementation isn't built yet. Falling through would hand over a different
        // one, so the composer has to wait.
        return nullptr;
    }
    if (const BuildResult* const result = FindResult(type)) return result->views.front().object;
    // Only interfaces may be filled by a result that was declared as something else.
    return isInterface ? FindOnlyImplementation(composer, type) : nullptr;
}

void* AutomaticBootstrapper::FindOnlyImplementation(const ComposerEntry& composer,
                                                    TypeId abstraction) const {
    void* found = nullptr;
    for (const BuildResult& result : results_) {
        void* const one = ViewOf(result, abstraction);
        if (!one) continue;
        // Two candidates end the boot at once, because waiting longer can't make the choice clear.
        if (found)
            throw std::runtime_error(Format(
                "Found more than one build result implementing from type {0} for usage as "
                "parameter for a {1}. Use InjectionConfiguration to specify the type to use.",
                abstraction.FullName(), composer.composer.FullName()));
        found = one;
    }
    return found;
}

// ---------------------------------------------------------------- finding the order
bool AutomaticBootstrapper::Attempt(const ComposerEntry& composer) {
    std::vector<void*> arguments;
    for (std::size_t i = 0; i < composer.parameters.size(); ++i) {
        arguments.push_back(Resolve(composer, i));
        // Nothing has been created or stored at this point, so the same composer can be tried
        // again later.
        if (!arguments.back()) return false;
    }
    // Store the container before reading its results, which are looked up in it.
    built_.push_back(composer.make(arguments.data()));
    buildOrder_.push_back(composer.composer);
    for (const ComposerEntry::Result& result : composer.results)
        AddBuildResult(result.find(built_.back().container.get()));
    return true;
}

std::vector<BuildResult> AutomaticBootstrapper::Boot(std::function<void(float)> onProgress) {
    Waiting waiting;
    for (const ComposerEntry& composer : composers_) waiting.push_back(&composer);
    for (int attempts = 1; !waiting.empty(); ++attempts) {
        // Shows the share of composers that are done: 3 of 4 gives 0.75. A failed attempt repeats
        // the last value, and 1 isn't reported, because the loop ends when nothing waits.
        if (onProgress)
            onProgress(float(composers_.size() - waiting.size()) / float(composers_.size()));
        // The limit counts successful and failed attempts of all composers together. It's what
        // ends the loop when some composer can never be built.
        if (attempts > maxAttempts) throw BootstrapException(FindMissing(waiting));
        if (Attempt(*waiting.front()))
            waiting.erase(waiting.begin());
        else
            std::ranges::rotate(waiting, waiting.begin() + 1);
    }
    // The containers behind these results stay in built_, so keep the bootstrapper for as long as
    // the objects are in use.
    return results_;
}

// Destroys the newest first, because later objects may hold pointers to earlier ones that they got
// as arguments. The vector's own destructor doesn't promise this order.
AutomaticBootstrapper::~AutomaticBootstrapper() {
    while (!built_.empty()) built_.pop_back();
}

// ---------------------------------------------------------------- missing objects
// Leaves out what another waiting composer would have provided, because that isn't the cause.
std::vector<ComposerInfo> AutomaticBootstrapper::FindMissing(const Waiting& waiting) const {
    const auto comesFromOther = [&waiting](TypeId type) {
        return std::ranges::any_of(waiting, [type](const ComposerEntry* other) {
            return std::ranges::find(other->results, type, &ComposerEntry::Result::declared) !=
                   other->results.end();
        });
    };
    std::vector<ComposerInfo> missing;
    for (const ComposerEntry* const composer : waiting) {
        ComposerInfo info{composer->composer, {}};
        for (std::size_t i = 0; i < composer->parameters.size(); ++i)
            if (!Resolve(*composer, i) && !comesFromOther(composer->parameters[i].type))
                info.missingArguments.push_back(composer->parameters[i].type);
        // If A waits for B, and B's composer waits for a C that nobody provides, only B's composer
        // is listed, with C.
        if (!info.missingArguments.empty()) missing.push_back(std::move(info));
    }
    return missing;
}

static std::string ReportOf(std::span<const ComposerInfo> composers) {
    std::string text =
        "Failed booting. The following objects was not provided by any booted composer, nor "
        "provided as initialization objects:\n";
    // A type that two composers lack appears twice in this first list.
    for (const ComposerInfo& composer : composers)
        for (const TypeId type : composer.missingArguments)
            text += Format("\t{0}\n", type.FullName());
    text += "The following composers failed booting due to these missing objects:\n";
    for (const ComposerInfo& composer : composers) {
        text += Format("\t{0}, missing parameters:\n", composer.composer.FullName());
        for (const TypeId type : composer.missingArguments)
            text += Format("\t\t{0}\n", type.FullName());
    }
    return text;
}

BootstrapException::BootstrapException(std::span<const ComposerInfo> composers)
    : runtime_error(ReportOf(composers)) {}
