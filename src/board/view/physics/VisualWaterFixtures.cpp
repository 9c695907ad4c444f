#include "VisualWaterFixtures.h"

#include "board/game/GameBoard.h"
#include "board/physics/PhysicsSystem.h"
#include "board/physics/WaterRegionsControl.h"
#include "board/systems/BoardTime.h"
#include "board/view/board/VisualBoard.h"
#include "engine/canvas/text.h"
#include "engine/motion/skelda_extensions.h"

void WaterPipeSkelda::Members(MemberList& m) {
    m("skelda", skelda_);
    m("isActive", isActive_);
    m("idleAnimationName", idleAnimationName_);
    m("activeAnimationName", activeAnimationName_);
}

void WaterPipeSkelda::OnCreated() { isIdle_ = std::exchange(isActive_, false); }

// The idle animation can't start earlier, because the figure's own first animation would replace
// it.
void WaterPipeSkelda::OnFirstRun() {
    if (isIdle_ && !isActive_) PlayAnimation(idleAnimationName_, Loop::Yes);
}

void WaterPipeSkelda::SetIsActive(bool active) {
    if (std::exchange(isActive_, active) != active)
        PlayAnimation(active ? activeAnimationName_ : idleAnimationName_, Loop::Yes);
}

void WaterPipeSkelda::PlayAnimation(const std::string& name, Loop looping) {
    if (skelda_ && SkeldaExtensions::HasAnimation(*skelda_, name))
        SkeldaExtensions::PlayAnimation(*skelda_, 0, name, looping, ForceUpdate::Yes);
}

// ---------------------------------------------------------------- all fixtures
void VisualWaterFixture::Members(MemberList& m) {
    m("skelda", skelda_);
    m("idleResetTime", idleResetTime_);
    m("sound", sound_);
}

void VisualWaterFixture::Flow() {
    idleTime_ = idleResetTime_;
    if (skelda_) skelda_->SetIsActive(true);
}

void VisualWaterFixture::UpdateVisuals() {
    idleTime_ -= BoardTime::DeltaTime();
    secondsUntilSound_ -= BoardTime::DeltaTime();
    if (idleTime_ <= 0) {
        if (skelda_) skelda_->SetIsActive(false);
    } else if (secondsUntilSound_ <= 0) {
        secondsUntilSound_ = SecondsBetweenSounds();
        GetVisualBoard().SoundPlayer().Play(sound_);
    }
}

// Null if the board has no water.
static WaterSimulation* WaterOf(const VisualComponent& one) {
    const auto* const physics = one.GetPiece().GameBoard().GetSystem<PhysicsSystem>();
    return physics ? physics->WaterSimulation() : nullptr;
}

void VisualWaterCollector::OnInitialized() {
    WaterSimulation* const water = WaterOf(*this);
    const Cell* const cell = GetPiece().Cell();
    if (auto* const point = water && cell ? water->TryFindCollectionPoint(cell->coord) : nullptr)
        collected_ = point->OnCollectWater.Connect([this] { Flow(); });
}

void VisualWaterSpawnPoint::OnInitialized() {
    WaterSimulation* const water = WaterOf(*this);
    const Cell* const cell = GetPiece().Cell();
    if (auto* const point = water && cell ? water->TryFindSpawnPoint(cell->coord) : nullptr)
        spawned_ = point->OnSpawnWater.Connect([this] { Flow(); });
}

// ---------------------------------------------------------------- pipes
void VisualWaterPipe::Members(MemberList& m) {
    VisualWaterFixture::Members(m);
    m("collectionCounter", collectionCounter_);
    m("spawnCounter", spawnCounter_);
}

void VisualWaterPipe::OnInitialized() {
    physicsSystem_ = GetPiece().GameBoard().GetSystem<PhysicsSystem>();
    if (!physicsSystem_) return;
    simulated_ = physicsSystem_->OnSimulate.Connect([this] { PhysicsSystemOnOnSimulate(); });
    PhysicsSystemOnOnSimulate();
}

void VisualWaterPipe::PhysicsSystemOnOnSimulate() {
    const Cell* const cell = GetPiece().Cell();
    if (!cell || !physicsSystem_->IsActive()) return;
    const int stored = physicsSystem_->WaterSimulation()->Pipes().GetStoredWater(cell->coord);
    if (std::exchange(stored_, stored) != stored) Flow();
    Show(collectionCounter_, Coord::Up,
         physicsSystem_->WaterRegionsControl()->WaterLeftToProgressRegion());
    Show(spawnCounter_, Coord::Down, stored);
}

void VisualWaterPipe::Show(const Ref<Text>& counter, Coord side, int amount) const {
    if (!counter) return;
    const bool isSeen =
        amount > 0 && GetPiece().Cell()->GetNeighbor(side, CellsFilter::OnlyEnabledCells);
    counter->Owner().SetActive(isSeen);
    if (isSeen) counter->Set(std::to_string(amount));
}
