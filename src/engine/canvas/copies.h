// Fills a node with copies of one template, numbered from 1: for samples and fixed rows.
#pragma once
#include "engine/node/component.h"
#include "engine/node/template_path.h"

class Copies : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;

private:
    TemplatePath template_;
    int count_ = 1;
    std::string text_;  // sets "text" in each copy; {0} becomes the copy's number
};
