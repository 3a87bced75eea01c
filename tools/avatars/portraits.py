"""Draws assets/art/portraits from the models. Needs python3-numpy, python3-pil and python3-moderngl."""
import json
import struct
from functools import cache
from pathlib import Path

import moderngl
import numpy as np
from PIL import Image

from geometry import about, euler, unit

TOOLS = Path(__file__).resolve().parent
ASSETS = TOOLS.parents[1] / 'assets'
MODELS = ASSETS / 'models/Essentials'
KEYS = [entry['key'] for entry in json.loads((MODELS / 'avatar_catalogue.json').read_text())]
gl = moderngl.create_standalone_context(backend='egl')
program = gl.program(vertex_shader=(TOOLS / 'toy.vert').read_text(), fragment_shader=(TOOLS / 'toy.frag').read_text())


@cache
def load(name):
    """The JSON of a model, and the values of its accessors."""
    raw = (MODELS / f'{name}.glb').read_bytes()
    length, = struct.unpack_from('<I', raw, 12)
    document, arrays = json.loads(raw[20:20 + length]), []
    for accessor in document['accessors']:
        view = document['bufferViews'][accessor['bufferView']]
        kind = {5121: np.uint8, 5123: np.uint16, 5126: np.float32}[accessor['componentType']]
        values = np.frombuffer(raw[28 + length + view['byteOffset']:][:view['byteLength']], kind)
        arrays.append(values.reshape(accessor['count'], -1) / (np.iinfo(kind).max if accessor.get('normalized') else 1))
    return document, arrays


@cache
def mesh(key):
    document, arrays = load(f'Avatars/{key}')
    primitive = document['meshes'][0]['primitives'][0]
    columns = [arrays[primitive['attributes'][name]] for name in ('POSITION', 'NORMAL', 'COLOR_0', 'JOINTS_0', 'WEIGHTS_0')]
    layout = (gl.buffer(np.hstack(columns).astype('f4')), '3f 3f 4f 4f 4f', 'position', 'normal', 'colour', 'joint', 'weight')
    return gl.vertex_array(program, [layout], gl.buffer(arrays[primitive['indices']].astype('u4')))


def sample(clip, time):
    """{(joint, path): value} of a clip at a time."""
    document, arrays = load('avatar-clips')
    animation = next(animation for animation in document['animations'] if animation['name'] == clip)
    pose = {}
    for channel in animation['channels']:
        sampler = animation['samplers'][channel['sampler']]
        times, values = arrays[sampler['input']][:, 0], arrays[sampler['output']]
        if sampler['interpolation'] == 'STEP':
            value = values[np.searchsorted(times, time, 'right') - 1]
        else:
            value = np.array([np.interp(time, times, column) for column in values.T])
        pose[document['nodes'][channel['target']['node']]['name'], channel['target']['path']] = value
    return pose


def skin(key, pose):
    """For each joint, the matrix that takes a vertex from rest to the pose."""
    document, arrays = load(f'Avatars/{key}')
    worlds = {0: np.eye(4)}
    for index in document['skins'][0]['joints']:
        node = document['nodes'][index]
        *axis, w = unit(pose.get((node['name'], 'rotation'), (0, 0, 0, 1)))
        local = np.eye(4)
        local[:3, :3] = about(axis, np.degrees(2 * np.arccos(np.clip(w, -1, 1))))
        local[:3, :3] *= pose.get((node['name'], 'scale'), node.get('scale', 1))
        local[:3, 3] = pose.get((node['name'], 'translation'), node['translation'])
        worlds[index] = worlds[index] @ local
        worlds |= {child: worlds[index] for child in node.get('children', [])}
    unbind = arrays[document['skins'][0]['inverseBindMatrices']].reshape(-1, 4, 4).transpose(0, 2, 1)
    return np.array([worlds[index] for index in range(len(unbind))]) @ unbind


@cache
def target(size):
    return gl.simple_framebuffer((size, size))


def picture(key, pose, size, yaw=0, pitch=6, centre=(0, 0.68, 0), height=1.55):
    """A transparent square that shows `height` metres round `centre`, through a lens of 24 degrees."""
    focal, near, far = 1 / np.tan(np.radians(12)), 1, 10
    view = np.eye(4)
    view[:3, :3] = euler(pitch) @ euler(0, yaw)
    view[:3, 3] = view[:3, :3] @ np.negative(centre) - (0, 0, focal * height / 2)
    projection = [[focal, 0, 0, 0], [0, focal, 0, 0],
                  [0, 0, (far + near) / (near - far), 2 * far * near / (near - far)], [0, 0, -1, 0]]
    program['projection'].write(np.array(projection, 'f4').T.tobytes())
    program['joints'].write((view @ skin(key, pose)).transpose(0, 2, 1).astype('f4').tobytes())
    frame = target(size * 3)
    frame.use()
    frame.clear()
    gl.enable(moderngl.DEPTH_TEST | moderngl.CULL_FACE)
    mesh(key).render()
    image = Image.frombytes('RGBA', frame.size, frame.read(components=4))
    return image.transpose(Image.FLIP_TOP_BOTTOM).resize((size, size), Image.LANCZOS)


def greeting(key):
    """Everyone waves, some with the mouth open."""
    pose = sample('Idle2', 0.88)
    if key in ('penguin', 'frog', 'dragon', 'owl', 'unicorn'):
        pose['mouth-smile', 'scale'], pose['mouth-open', 'scale'] = pose['mouth-open', 'scale'], pose['mouth-smile', 'scale']
    return pose


if __name__ == '__main__':
    for key in KEYS:
        portrait = picture(key, greeting(key), 512, yaw=-6, pitch=3, centre=(0.06, 0.81, 0), height=1.16)
        portrait.save(ASSETS / f'art/portraits/{key}.png')
