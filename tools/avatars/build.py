"""Writes the avatars' models, their clips and their state machine: build.py [key | clips ...]. Needs numpy."""
import json
import struct
import sys
from pathlib import Path

import numpy as np

from cast import CAST
from clips import CLIPS
from motion import bake
from shapes import together
from skeleton import FACE, FACE_AT_REST, HIDDEN, JOINTS, PARENT, REST, offset

PROJECT = Path(__file__).resolve().parents[2]
MODELS = PROJECT / 'assets/models/Essentials'
COMPONENTS = {'uint8': 5121, 'uint16': 5123, 'float32': 5126}
TYPES = {1: 'SCALAR', 3: 'VEC3', 4: 'VEC4', 16: 'MAT4'}
VERTICES, INDICES = 34962, 34963


class Document:
    """A glTF binary that starts with the skeleton; node i is joint i."""

    def __init__(self, rest):
        nodes = [{'name': joint, 'translation': offset(joint, rest).round(5).tolist()} for joint in JOINTS]
        for index, joint in enumerate(JOINTS):
            if PARENT[joint]:
                nodes[JOINTS.index(PARENT[joint])].setdefault('children', []).append(index)
            if joint in FACE and joint not in FACE_AT_REST:
                nodes[index]['scale'] = [HIDDEN] * 3
        self.json = {'asset': {'version': '2.0'}, 'scene': 0, 'scenes': [{'nodes': [0]}], 'nodes': nodes,
                     'accessors': [], 'bufferViews': []}
        self.data, self.known = b'', {}

    def accessor(self, values, kind='float32', target=None, bounds=False, normalized=False):
        values = np.asarray(values).astype(kind).reshape(len(values), -1)
        key = (values.shape, values.tobytes())
        if key not in self.known:
            view = {'buffer': 0, 'byteOffset': len(self.data), 'byteLength': values.nbytes}
            accessor = {'bufferView': len(self.json['bufferViews']), 'componentType': COMPONENTS[kind],
                        'count': len(values), 'type': TYPES[values.shape[1]]}
            if target:
                view['target'] = target
            if bounds:
                accessor |= {'min': values.min(0).tolist(), 'max': values.max(0).tolist()}
            if normalized:
                accessor['normalized'] = True
            self.known[key] = len(self.json['accessors'])
            self.json['bufferViews'].append(view)
            self.json['accessors'].append(accessor)
            self.data += values.tobytes() + bytes(-values.nbytes % 4)
        return self.known[key]

    def save(self, path):
        text = json.dumps(self.json | {'buffers': [{'byteLength': len(self.data)}]}, separators=(',', ':')).encode()
        text += b' ' * (-len(text) % 4)
        body = struct.pack('<I4s', len(text), b'JSON') + text + struct.pack('<I4s', len(self.data), b'BIN') + self.data
        path.write_bytes(struct.pack('<4sII', b'glTF', 2, 12 + len(body)) + body)


def strongest_four(weights):
    """Joints and byte weights that add up to 255."""
    joints = np.argsort(-weights, axis=1, kind='stable')[:, :4]
    shares = np.round(np.take_along_axis(weights, joints, 1) * 255)
    shares[:, 0] += 255 - shares.sum(1)
    return np.where(shares > 0, joints, 0), shares


def write_figure(key):
    figure = CAST[key]()
    shape = together(shape for shape, _ in figure.parts)
    joints, weights = strongest_four(np.vstack([weights for _, weights in figure.parts]))
    colours = shape.colours.reshape(-1, 4).copy()
    colours[:, :3] **= 2.2
    corners = np.column_stack([shape.faces.ravel(), np.round(colours * 65535)]).astype(int)
    vertices, indices = np.unique(corners, axis=0, return_inverse=True)
    source = vertices[:, 0]

    document = Document(figure.rest)
    attributes = {'POSITION': document.accessor(shape.points[source], target=VERTICES, bounds=True),
                  'NORMAL': document.accessor(shape.normals[source], target=VERTICES),
                  'COLOR_0': document.accessor(vertices[:, 1:], 'uint16', VERTICES, normalized=True),
                  'JOINTS_0': document.accessor(joints[source], 'uint8', VERTICES),
                  'WEIGHTS_0': document.accessor(weights[source], 'uint8', VERTICES, normalized=True)}
    unbind = np.tile(np.eye(4), (len(JOINTS), 1, 1))
    unbind[:, 3, :3] = [-figure.rest[joint] for joint in JOINTS]
    primitive = {'attributes': attributes, 'indices': document.accessor(indices.ravel(), 'uint16', INDICES), 'material': 0}
    document.json |= {
        'meshes': [{'name': key, 'primitives': [primitive]}],
        'materials': [{'name': 'toy', 'pbrMetallicRoughness': {'metallicFactor': 0, 'roughnessFactor': 0.7}}],
        'skins': [{'joints': list(range(len(JOINTS))), 'skeleton': 0, 'inverseBindMatrices': document.accessor(unbind)}]}
    document.json['nodes'].append({'name': key, 'mesh': 0, 'skin': 0})
    document.json['scenes'][0]['nodes'].append(len(JOINTS))
    document.save(MODELS / f'Avatars/{key}.glb')
    print(f'{key}: {len(shape.faces)} triangles, {len(vertices)} vertices')


def write_clips():
    document = Document(REST)
    document.json['animations'] = []
    for name, (*_, clip) in CLIPS.items():
        samplers, channels = [], []
        for joint, path, times, values, interpolation in bake(clip):
            if np.ptp(values, axis=0).max() < 1e-6:
                times, values = times[:1], values[:1].round(6) + 0.0
            channels.append({'sampler': len(samplers), 'target': {'node': JOINTS.index(joint), 'path': path}})
            samplers.append({'input': document.accessor(times, bounds=True), 'output': document.accessor(values),
                             'interpolation': interpolation})
        document.json['animations'].append({'name': name, 'samplers': samplers, 'channels': channels})
    document.save(MODELS / 'avatar-clips.glb')
    write_state_machine()


def write_state_machine():
    """An idle plays to its end; then comes the variant that is picked at that moment."""
    variants = {0: 'RandomIdle', 1: 'RandomDYK'}
    lines = ['# Written by tools/avatars/build.py. Each state plays the clip of its name.', 'Idle:']
    lines += [f'    go {name} when=RandomIdle={variant}' for name, (number, variant, *_) in CLIPS.items() if number == 0]
    for name, (number, _, fade, clip) in CLIPS.items():
        returns = number == 0 or clip.then == 'idle'
        lines.append(f'{name}: fade={fade}' + ' loops=true' * (clip.then == 'loop' and not returns))
        lines += ['    go Idle'] * returns
    lines.append('any:')
    for name, (number, variant, *_) in CLIPS.items():
        choice = f',{variants[number]}={variant}' if number in variants else ''
        lines.append(f'    go {name} when=changeClip,clipId={number}{choice}')
    (PROJECT / 'src/ui/avatars/avatar.anim').write_text('\n'.join(lines) + '\n')


if __name__ == '__main__':
    for wanted in sys.argv[1:] or [*CAST, 'clips']:
        write_clips() if wanted == 'clips' else write_figure(wanted)
