"""Writes the models of the games in three dimensions: build.py [name ...]. Needs numpy."""
import sys
from pathlib import Path

import catapult
import climber
import common
import dance_dj
import glb
import runner
from skies import sky

MODELS = Path(__file__).resolve().parents[2] / 'assets/models/games'
WORLDS = ('meadow', 'sea', 'space')
MAKERS = {
    'common': common.nodes,
    'catapult': catapult.nodes,
    'climber': lambda: [*climber.nodes(), sky('deep-space')],
    'dance-dj': dance_dj.nodes
}
for world in WORLDS:
    MAKERS[f'sky-{world}'] = lambda world=world: [sky(world)]
    MAKERS[f'runner-{world}'] = lambda world=world: runner.nodes(world)
    MAKERS[f'fairground-{world}'] = lambda world=world: catapult.fairground(world)

if __name__ == '__main__':
    for name in sys.argv[1:] or MAKERS:
        glb.write(MODELS / f'{name}.glb', MAKERS[name]())
