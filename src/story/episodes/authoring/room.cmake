game_module(LINKS foundation/files foundation/records foundation/text story/episodes/model story/tasks/model)
