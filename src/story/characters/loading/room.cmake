game_module(LINKS boot/di cloud/content engine/assets engine/models engine/node foundation/console foundation/events
                  foundation/fibers foundation/log foundation/random foundation/records story/characters/animation
                  story/characters/model story/cutscenes story/episodes/model story/rendering story/tasks/model)
