// Cards that fly to the task button: one for each new task, and those that other modules add.
#pragma once
#include <vector>

class NewTaskCard;
class Node;

struct TaskCardFactoryContext {
    std::vector<NewTaskCard*> cards;  // in the order in which they will fly
    Node& cardHolder;
};

struct ITaskCardFactory {
    virtual ~ITaskCardFactory() = default;
    virtual bool HasNewCards() const = 0;
    virtual void CreateCards(TaskCardFactoryContext& context) = 0;  // as children of cardHolder
};

struct ITaskCardFactoryRegistry {
    virtual ~ITaskCardFactoryRegistry() = default;
    virtual void Register(ITaskCardFactory& factory) = 0;
};
