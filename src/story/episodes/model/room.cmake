game_module(LINKS boot/di economy/grants foundation/events foundation/fibers foundation/records story/locations
                  story/tasks/model)
