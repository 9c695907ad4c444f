game_module(LINKS boot/di engine/models engine/motion engine/node foundation/fibers foundation/values
                  story/rendering/light story/rendering/mirrors)
