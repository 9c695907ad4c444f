// Faces show the make-up that was chosen last, however long the pictures take to load.
#include "PeopleWithLooks.h"
#include "engine/draw/cameras/mesh_view.h"
#include "engine/draw/off_screen.h"
#include "story/characters/model/TextureLayerElements.h"
#include "story/customizables/people/MakeupVisualizerController.h"

namespace {
MakeupDatabase DressingTable() {
    std::vector<Makeup> makeups;
    for (const auto& [id, category] :
         {std::pair{"rose", "Lips"}, std::pair{"stars", "Face"}, std::pair{"berry", "Lips"},
          std::pair{"lost", "Lips"}, std::pair{"paint", "Face"}})
        PeopleWithLooks::AddTo(makeups, id).category = category;
    MakeupDatabase database;
    database.SetItems(std::move(makeups));
    return database;
}

// Some pictures take longer than others; "lost" is never loaded.
struct Pictures final : IPrefabLoaderFactory {
    struct Loader final : INodeLoader {
        explicit Loader(Pictures& from) : from(from) {}
        Routine LoadNode(std::string id, EnumeratorResult<Node*> result) override {
            return Fetch(&from, std::move(id), result);
        }
        static Routine Fetch(Pictures* from, std::string id, EnumeratorResult<Node*> result) {
            for (int frames = from->frames[id]; frames > 0; --frames) co_yield NextStep;
            if (const auto found = from->all.find(id); found != from->all.end())
                result.value = found->second.get();
        }
        Pictures& from;
    };
    Pictures() {
        for (const char* const id : {"rose", "berry", "stars"}) {
            auto& makeup = (all[id] = std::make_unique<Node>(id))->Add<MakeupTexture>();
            makeup.texture.Set(std::make_shared<Target>(4, 4));
            makeup.targetBL = {0.25f, 0.5f};
        }
    }
    std::unique_ptr<INodeLoader> CreateNodeLoader() override {
        return std::make_unique<Loader>(*this);
    }
    std::map<std::string, int> frames;
    std::map<std::string, std::unique_ptr<Node>> all;
};

struct PaintedFaces : PeopleWithLooks {
    PaintedFaces() {
        PackTemplate("Wrenna", R"({ active: false,
            CharacterCustomizationConfiguration: { characterGuid: "Wrenna", characterName: "Wrenna", customizations: [
                { id: "cheeks", name: "Cheeks", category: "Face" },
            ] },
            children: { Body: { LayeredTexture: {}, MakeupVisualizer: [{ category: "Lips" }, { category: "Face" }, { category: "Face" }] } } })");
    }

    std::string Offered(const char* id) const {
        std::string all;
        if (const SharedCustomizable one = customizables.TryGetCustomizableFromId(id))
            for (const SharedVariation& variation : one->Variations()) all += variation->Id() + ",";
        return all;
    }
    void ChooseLips(OptionalId makeup) {
        choices.model.SetVariation("WrennaLips", std::move(makeup));
    }
    // Waits until everything has been loaded.
    std::string Seen(const Node& wrenna) const {
        for (int i = 0; i < 9; ++i) FiberCtrl::Step();
        std::string seen;
        for (const ITextureLayer* const layer : wrenna.FindBelow<LayeredTexture>()->IterateLayers())
            for (const auto& [id, node] : pictures.all)
                if (node->Find<MakeupTexture>()->texture.Texture() == layer->Texture())
                    seen += id + " ";
        return seen;
    }

    Pictures pictures;
    const MakeupDatabase database = DressingTable();
    const Connection made =
        placement.CharacterInstantiated.Connect([this](const auto&, Node& node) {
            node.Find<CharacterCustomizationConfiguration>()->RegisterCustomizables(customizables);
        });
    MakeupVisualizerController controller{
        {customizables, choices.model, placement}, database, pictures};
};
}  // namespace

TEST_F(PaintedFaces, MakeupIsOfferedNextToTheirOwnLooks) {
    Place();
    EXPECT_EQ(Offered("WrennaLips"), ",rose,berry,lost,");
    EXPECT_EQ(customizables.TryGetCustomizableFromId("WrennaLips")->DefaultVariation()->Id(), "");
    EXPECT_EQ(Offered("WrennaFace"), "cheeks,stars,paint,");
    placement.RemoveCharacter("Wrenna");
    tree.DeleteDestroyed();
    EXPECT_EQ(Offered("WrennaLips"), "");
}

TEST_F(PaintedFaces, ShowWhatWasChosenLast) {
    ChooseLips("rose");
    Node& wrenna = Place();
    EXPECT_EQ(Seen(wrenna), "rose ");
    auto& lips = *wrenna.FindBelow<MakeupVisualizer>();
    EXPECT_EQ(lips.TargetBL(), (Vector2{0.25f, 0.5f}));

    pictures.frames["berry"] = 4;
    ChooseLips("berry");
    ChooseLips("rose");
    EXPECT_EQ(Seen(wrenna), "rose ") << "the other one was loaded later";
    for (const OptionalId& none : {OptionalId(""), OptionalId("lost"), OptionalId()}) {
        ChooseLips("rose");
        ChooseLips(none);
        EXPECT_EQ(Seen(wrenna), "");
    }

    lips.SetEnabled(false);
    ChooseLips("rose");
    EXPECT_EQ(Seen(wrenna), "");
    lips.SetEnabled(true);

    ChooseLips("berry");
    placement.RemoveCharacter("Wrenna");
    for (int i = 0; i < 9; ++i) FiberCtrl::Step();
    EXPECT_FALSE(lips.Texture()) << "she was removed before it was loaded";
}

TEST_F(OffScreen, MakeupReplacesThePersonsOwnLookOfItsCategory) {
    AddLayerShaders();
    const Templates templates{[](const std::string&) -> std::expected<std::string, std::string> {
        return "{}";  // no category has a place among the layers
    }};
    const auto plain = [](std::uint32_t colour) {
        return std::make_shared<Texture>(Bitmap(8, 8, colour));
    };
    NodeTree tree;
    Node& face = tree.AddScene("Scene").AddChild("Face");
    auto& skin = face.Add<MeshView>();
    skin.material = std::make_shared<Material>("Solid");
    skin.material->SetMainTexture(plain(white));
    auto& layers = face.Add<LayeredTexture>();
    const auto addOwnLook = [&](const char* category, std::uint32_t colour, Vector2 corner) {
        auto& look = face.Add<TextureLayerVisualCharacterElement>();
        look.category = category;
        look.SetTexture(plain(colour));
        look.SetTargetBL(corner);
        look.SetTargetSize({0.5f, 0.5f});
        look.Apply();
    };
    addOwnLook("Face", red, {0, 0});
    addOwnLook("Lips", green, {0.5f, 0});
    auto& makeup = face.Add<MakeupVisualizer>();
    makeup.category = "Face";
    makeup.SetTargetBL({0, 0.5f});
    makeup.SetTargetSize({0.5f, 0.5f});
    const auto seen = [&] {
        const Bitmap all = dynamic_cast<const Target&>(*skin.material->MainTexture()).Read();
        return std::array{PixelAt(all, 1, 1), PixelAt(all, 6, 1), PixelAt(all, 1, 6)};
    };
    makeup.SetTexture(plain(blue));
    EXPECT_EQ(seen(), (std::array{white, green, blue}));
    makeup.SetTexture(nullptr);
    layers.RebuildTexture();
    EXPECT_EQ(seen(), (std::array{red, green, white}));
}
