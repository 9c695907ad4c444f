// Every face in three sizes, and a list of townspeople. The list has only a few rows. When they
// leave it at one end, they are used again for other people.
#pragma once
#include "cloud/profiles/PersonRow.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"

class ScrollView;

class FacesSample : public Component, public IUserImagesUpdaterDependant {
public:
    void Members(MemberList& m) override;
    void Inject(IUserImagesUpdater& imagesUpdater) override;
    void OnFirstRun() override;

private:
    static constexpr int personCount = 200;
    struct Row {
        Ref<PersonRow> widget;
        int person = -1;
    };
    void PlaceRows();
    void ShowPerson(Row& row, int person) const;

    Ref<Node> faces_;
    Ref<ScrollView> list_;
    TemplatePath row_;
    float rowHeight_ = 144;
    std::vector<Row> rows_;
    Connection moved_;
};
